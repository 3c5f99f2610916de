using System.Numerics;

namespace ZarnStudios;

/// <summary>Who the others are: their names stand over their heads and roofs, always of the same size, never through houses.</summary>
public sealed class NamesOverHeads : Component
{
    /// <summary>Metres over a head or a roof, and between which distances a name fades.</summary>
    const float Above = 0.6f,
        FadesFrom = 60f,
        FadesTo = 90f;

    /// <summary>Canvas units from the middle of an arrow on the whole map to its name.</summary>
    const float OverArrow = 36f;
    const int Hiding = 1 << Layers.Ground | 1 << Layers.Default;
    const float SearchSeconds = 0.5f;

    /// <summary>Canvas units between names that stand over each other, and how soon one moves there, a second.</summary>
    const float LineHeight = 40f,
        LiftRate = 8f;
    const int Most = 8;

    [Authored]
    public TextPlate[] labels = [];

    [Runtime]
    readonly List<PlayerMatchData> others = [];

    [Runtime]
    float untilSearch;

    /// <summary>Where the names belong on the screen, and by how much each is lifted by now.</summary>
    [Runtime]
    readonly Vector2[] places = new Vector2[Most];

    [Runtime]
    readonly float[] lifts = new float[Most];

    /// <summary>Pixels to a unit of the canvas.</summary>
    float Scale => GetComponentInParent<Canvas>()!.ScaleFactor;

    protected override void OnLateFrame()
    {
        untilSearch -= Time.UnscaledDelta;
        // Who gets in or out takes his name along in the same frame.
        if (untilSearch <= 0f || !others.TrueForAll(IsNamed))
            Search();
        var camera = Seeing();
        for (var i = 0; i < labels.Length; i++)
        {
            var opacity = camera && i < others.Count ? Place(labels[i], others[i], camera) : 0f;
            if (opacity > 0f)
                Lift(i);
            labels[i].IsShown = opacity > 0f;
        }
    }

    /// <summary>Who stand side by side would cover each other's names: each goes over those before it.</summary>
    void Lift(int index)
    {
        var (label, scale) = (labels[index], Scale);
        var (own, lift) = (label.Transform.Position, 0f);
        // Over one it may meet another, but never the same again: rounding must not send it there for ever.
        for (var round = 0; round < index && FindCovered() is { } covered; round++)
            lift = places[covered].Y + LineHeight * scale - own.Y;
        places[index] = new(own.X, own.Y + lift);
        lifts[index] = label.IsShown ? float.Lerp(lift, lifts[index], MathF.Exp(-LiftRate * Time.UnscaledDelta)) : lift;
        label.Transform.Position = own with { Y = own.Y + lifts[index] };

        int? FindCovered()
        {
            for (var i = 0; i < index; i++)
                if (
                    labels[i].IsShown
                    && MathF.Abs(places[i].Y - own.Y - lift) < LineHeight * scale
                    && MathF.Abs(places[i].X - own.X) < (labels[i].Size.X + label.Size.X) / 2f * scale
                )
                    return i;
            return null;
        }
    }

    /// <summary>
    /// All that belongs to somebody at another machine: his car while he drives, else himself. In a race against people whom the game
    /// plays their cars, too.
    /// </summary>
    void Search()
    {
        untilSearch = SearchSeconds;
        others.Clear();
        if (
            MatchNetworkManager.Instance.Alive() is not { IsClientConnected: true } network
            || network.IsServerActive && GamePlayManager.Mode != GamePlayManager.GameModeEnum.onlineRace
        )
            return;
        foreach (var one in network.Client.Spawned.Values)
            if (others.Count < Most && one && one.GetComponent<PlayerMatchData>() is { } data && IsNamed(data))
                others.Add(data);
    }

    static bool IsNamed(PlayerMatchData one) =>
        one is { IsDestroyed: false, IsOwn: false, playerName.Length: > 0 }
        && one.SceneObject.ActiveInHierarchy
        && (
            one.GetComponent<Player>()
            || one.GetComponent<TankAuthority>() is { isControlled: true }
            || one.GetComponent<OnlineRacer>() is { isRival: true }
        );

    static Camera? WholeMap =>
        GPCameraManager.Instance.Alive()?.mapCamera.Alive() is { SceneObject.ActiveInHierarchy: true } map ? map : null;

    static Camera? Seeing()
    {
        if (WholeMap is { } map)
            return map;
        if (GamePlayManager.Instance.Alive() is not { } play)
            return null;
        return play.characterCamera.Alive() is { IsActiveAndEnabled: true } walking ? walking
            : play.vehicleCamera.Alive() is { IsActiveAndEnabled: true } driving ? driving
            : null;
    }

    /// <returns>How much of it is seen.</returns>
    float Place(TextPlate label, PlayerMatchData who, Camera camera)
    {
        var roof = who.GetComponent<CarModel>() is { } car
            ? car.BodyBounds.Centre.Y + car.BodyBounds.Extents.Y
            : who.GetComponent<Player>()!.Height;
        var place = who.Transform.Position + (roof + Above) * Vector3.UnitY;
        var (from, distance) = (camera.Transform.Position, Vector3.Distance(camera.Transform.Position, place));
        var screen = camera.WorldToScreen(place);
        var opacity = 1f;
        if (camera == WholeMap)
            screen.Y += OverArrow * Scale;
        else if (distance > FadesTo || screen.Z <= 0f)
            return 0f;
        else if (Physics.Raycast(from, (place - from) / distance, out _, distance, Hiding))
            return 0f;
        else
            opacity = Math.Clamp((FadesTo - distance) / (FadesTo - FadesFrom), 0f, 1f);
        label.Write(who.playerName!, who.GetComponent<OnlineRacer>()?.TeamColor ?? Palette.Text, opacity);
        label.Transform.Position = screen with { Z = 0f };
        return opacity;
    }

    public static NamesOverHeads Add(Component canvas)
    {
        var area = Kit.Area(canvas, "Names").Filling();
        var labels = new TextPlate[Most];
        // By its lower edge: from afar the plate would hide whom it names.
        for (var i = 0; i < labels.Length; i++)
            labels[i] = TextPlate.Add(area, $"Name {i}").At(0.5f, 0f);
        return area.SceneObject.AddComponent<NamesOverHeads>(n => n.labels = labels);
    }
}
