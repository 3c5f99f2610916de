using System.Numerics;
using Rigwork;

namespace ZarnStudios;

/// <summary>Shows animated people instead of plain figures for the few <see cref="CityGuests"/> near the player. They are pooled.</summary>
public sealed class GuestsNearby : Component
{
    const float UpdateSeconds = 0.1f;

    /// <summary>
    /// Margin, in meters, added to the distance at which plain figures disappear. They disappear near the camera, which may be closer to a
    /// guest than the player's car is.
    /// </summary>
    const float Ahead = 9f;

    /// <summary>Extra distance, in meters, before a figure is removed again (hysteresis).</summary>
    const float Leave = 4f;

    /// <summary>Maximum number of figures. The nearest guests get them.</summary>
    const int MaxFigures = 14;

    /// <summary>
    /// When all figures are in use, a guest without one takes the farthest guest's, but only if it's nearer to the player by at least this,
    /// in meters. Otherwise, figures could switch back and forth.
    /// </summary>
    const float MinGain = 2f;

    [Runtime]
    readonly List<StreetGuest> shown = new(MaxFigures);

    [Runtime]
    readonly List<StreetGuest> resting = new(MaxFigures);

    [Runtime]
    float wait;

    public IReadOnlyList<StreetGuest> Shown => shown;

    protected override void OnFrame()
    {
        // Figures are expensive to make, and without a window nobody sees them.
        if (Game.Current.Window is null || (wait -= Time.Delta) > 0f || PlayersEye.Now is not { } view)
            return;
        wait = UpdateSeconds;
        var (eye, near) = (view.Position, PlainFigures.From * DrawingQuality.Of(Screen.QualityLevel).Distance + Ahead);
        for (var i = shown.Count - 1; i >= 0; i--)
            if (Vector3.Distance(shown[i].Guest.Feet, eye) >= near + Leave)
                Hide(i);
        if (FindMissing(eye, near) is not { } missing)
            return;
        if (shown.Count == MaxFigures)
            HideFarthest(eye, Vector3.Distance(missing.Feet, eye) + MinGain);
        if (shown.Count < MaxFigures)
            Bring(missing);
    }

    void HideFarthest(Vector3 eye, float minDistance)
    {
        var farthest = -1;
        for (var i = 0; i < shown.Count; i++)
        {
            var distance = Vector3.Distance(shown[i].Guest.Feet, eye);
            if (distance < minDistance)
                continue;
            minDistance = distance;
            farthest = i;
        }
        if (farthest >= 0)
            Hide(farthest);
    }

    void Hide(int index)
    {
        var one = shown[index];
        shown.RemoveAt(index);
        one.SceneObject.SetActive(false);
        resting.Add(one);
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
                near = away;
                nearest = guest;
            }
        return nearest;
    }

    bool IsShown(in CityGuest guest)
    {
        foreach (var one in shown)
            if (one.Guest == guest)
                return true;
        return false;
    }

    void Bring(in CityGuest guest)
    {
        var look = guest.Look;
        var index = resting.Count - 1;
        while (index >= 0 && resting[index].Guest.Look != look)
            index--;
        if (index < 0 && shown.Count + resting.Count < MaxFigures)
            resting.Add(StreetGuest.Make(Transform, look));
        else if (index < 0)
        {
            // All pooled figures wear other clothes: replace one of them.
            Destroy(resting[0].SceneObject);
            resting[0] = resting[^1];
            resting[^1] = StreetGuest.Make(Transform, look);
        }
        else
            (resting[index], resting[^1]) = (resting[^1], resting[index]);
        var one = resting[^1];
        resting.RemoveAt(resting.Count - 1);
        shown.Add(one);
        one.Appear(guest);
    }

    protected override void OnPhysicsStep()
    {
        foreach (var vehicle in VehicleManager.Instance?.ActiveVehicles ?? [])
            if (vehicle && vehicle.Rigidbody is { } body)
                foreach (var one in shown)
                    one.GiveWay(vehicle.Transform, body.Velocity);
    }
}
