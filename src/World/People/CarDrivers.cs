using Rigwork.Core;

namespace ZarnWorld;

/// <summary>Puts somebody at the wheel of a car that drives.</summary>
public static class CarDrivers
{
    /// <summary>How many different people there are.</summary>
    const int Looks = 6;

    /// <param name="look">Who it is; the same number is always the same person.</param>
    public static void Seat(Vehicle vehicle, int look)
    {
        // Without a window nobody sees him, and he is expensive to make.
        if (Game.Current.Window is null || vehicle.GetComponent<CarModel>() is not { } car || !car.DriverSeat
            || car.GetComponentInChildren<AtTheWheel>(includeInactive: true)) return;
        look = (look % Looks + Looks) % Looks;
        var (isWoman, letter) = look % 2 == 1 ? (true, "f") : (false, "m");
        var figure = new SceneObject("Driver");
        var body = Body.Add(figure.Transform, isWoman);
        var animator = figure.AddComponent<Animator>(a => (a.Controller, a.Avatar) = (HumanMotions.Controller, body.Skeleton));
        body.Skin.Color = Color.Parse(look switch { 0 or 3 => "#E3B48E", 1 or 5 => "#C68E63", 2 => "#8D5B3C", _ => "#F0CDAE" });
        Dressing.PutOn(body, $"hair_{look % 5 + 1}_{letter}", $"dress_{look}_{letter}", $"pant_0_{letter}", $"shoe_0_{letter}");
        AtTheWheel.Seat(animator, car);
    }
}
