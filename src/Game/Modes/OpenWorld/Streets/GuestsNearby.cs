using System.Numerics;
using Rigwork;

namespace ZarnStudios;

/// <summary>
/// Real people for the few <see cref="CityGuests"/> whom the player is near: always the same figures, who take each other's places.
/// </summary>
public sealed class GuestsNearby : Component
{
    const float BetweenLooks = 0.1f; // seconds

    /// <summary>Metres: the picture's eye may lie so far behind the player's place, and who is to come must be there in time.</summary>
    const float Ahead = 9f,
        Leave = 4f;

    /// <summary>Figures at most: in a full square the nearest count.</summary>
    const int Most = 14;

    [Runtime]
    readonly List<StreetGuest> there = new(Most),
        resting = new(Most);

    [Runtime]
    float wait;

    public IReadOnlyList<StreetGuest> There => there;

    protected override void OnFrame()
    {
        // Without a window nobody sees them, and they are expensive to make.
        if (Game.Current.Window is null || (wait -= Time.Delta) > 0f || PlayersEye.Now is not { } view)
            return;
        wait = BetweenLooks;
        var (eye, near) = (view.Position, PlainFigures.From * DrawingQuality.Of(Screen.QualityLevel).Distance + Ahead);
        for (var i = there.Count - 1; i >= 0; i--)
        {
            var one = there[i];
            if (Vector3.Distance(one.Guest.Feet, eye) < near + Leave)
                continue;
            there.RemoveAt(i);
            one.SceneObject.SetActive(false);
            resting.Add(one);
        }
        if (FindMissing(eye, near) is { } missing)
            Bring(missing);
    }

    CityGuest? FindMissing(Vector3 eye, float near)
    {
        CityGuest? nearest = null;
        var (column, row) = CityCell.At(eye);
        for (var x = column - 1; x <= column + 1; x++)
        for (var z = row - 1; z <= row + 1; z++)
            foreach (ref readonly var guest in CityGuests.In(x, z))
            {
                var away = Vector3.Distance(guest.Feet, eye);
                if (away >= near || !guest.IsThere || IsShown(guest))
                    continue;
                (near, nearest) = (away, guest);
            }
        return nearest;
    }

    bool IsShown(in CityGuest guest)
    {
        foreach (var one in there)
            if (one.Guest == guest)
                return true;
        return false;
    }

    void Bring(in CityGuest guest)
    {
        var look = guest.Look;
        var place = resting.Count - 1;
        while (place >= 0 && resting[place].Guest.Look != look)
            place--;
        if (place < 0 && there.Count + resting.Count < Most)
            resting.Add(StreetGuest.Make(Transform, look));
        else if (place < 0)
        {
            if (resting.Count == 0)
                return;
            // Somebody else's clothes: he makes room for a new one.
            Destroy(resting[0].SceneObject);
            resting[0] = resting[^1];
            resting[^1] = StreetGuest.Make(Transform, look);
        }
        else
            (resting[place], resting[^1]) = (resting[^1], resting[place]);
        var one = resting[^1];
        resting.RemoveAt(resting.Count - 1);
        there.Add(one);
        one.Appear(guest);
    }

    protected override void OnPhysicsStep()
    {
        foreach (var vehicle in VehicleManager.Instance?.ActiveVehicles ?? [])
            if (vehicle && vehicle.Rigidbody is { } body)
                foreach (var one in there)
                    one.GiveWay(vehicle.Transform, body.Velocity);
    }
}
