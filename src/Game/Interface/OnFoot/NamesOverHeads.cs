using System.Numerics;

namespace ZarnStudios;

/// <summary>Who the others are: their names stand over their heads and roofs, always of the same size, never through houses.</summary>
public sealed class NamesOverHeads : Component
{
    /// <summary>Metres over a head or a roof, and between which distances a name fades.</summary>
    const float Above = 0.6f, FadesFrom = 60f, FadesTo = 90f;
    /// <summary>Metres from the soles to the top of a head.</summary>
    const float HeadHeight = 1.8f;
    /// <summary>Pixels between an arrow on the whole map and its name.</summary>
    const float OverArrow = 24f;
    const int Hiding = 1 << Layers.Ground | 1 << Layers.Default;
    const float SearchSeconds = 0.5f;
    /// <summary>Canvas units between names that stand over each other, and how soon one moves there, a second.</summary>
    const float LineHeight = 30f, LiftRate = 8f;
    const int Most = 8;

    [Authored] public TextLabel[] labels = [];
    [Runtime] readonly List<PlayerMatchData> others = [];
    [Runtime] float untilSearch;
    /// <summary>Where the names belong on the screen, and by how much each is lifted by now.</summary>
    [Runtime] readonly Vector2[] places = new Vector2[Most];
    [Runtime] readonly float[] lifts = new float[Most];

    protected override void OnLateFrame()
    {
        untilSearch -= Time.UnscaledDelta;
        if (untilSearch <= 0f) Search();
        var camera = Seeing();
        for (var i = 0; i < labels.Length; i++)
        {
            var opacity = camera && i < others.Count && others[i] ? Place(labels[i], others[i], camera) : 0f;
            if (opacity > 0f) Lift(i);
            if (labels[i].SceneObject.ActiveSelf != opacity > 0f) labels[i].SceneObject.SetActive(opacity > 0f);
        }
    }

    /// <summary>Who stand side by side would cover each other's names: each goes over those before it.</summary>
    void Lift(int index)
    {
        var (label, scale) = (labels[index], GetComponentInParent<Canvas>()!.ScaleFactor);
        var (own, lift) = (label.Transform.Position, 0f);
        // Over one it may meet another, but never the same again: rounding must not send it there for ever.
        for (var round = 0; round < index && FindCovered() is { } covered; round++) lift = places[covered].Y + LineHeight * scale - own.Y;
        places[index] = new(own.X, own.Y + lift);
        lifts[index] = label.SceneObject.ActiveSelf ? float.Lerp(lift, lifts[index], MathF.Exp(-LiftRate * Time.UnscaledDelta)) : lift;
        label.Transform.Position = own with { Y = own.Y + lifts[index] };

        int? FindCovered()
        {
            for (var i = 0; i < index; i++)
                if (labels[i].SceneObject.ActiveSelf && MathF.Abs(places[i].Y - own.Y - lift) < LineHeight * scale
                    && MathF.Abs(places[i].X - own.X) < (labels[i].PreferredSize.X + label.PreferredSize.X) / 2f * scale) return i;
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
        if (MatchNetworkManager.Instance.Alive() is not { IsClientConnected: true } network
            || network.IsServerActive && GamePlayManager.Mode != GamePlayManager.GameModeEnum.onlineRace) return;
        foreach (var one in network.Client.Spawned.Values)
            if (others.Count < Most && one && one.GetComponent<PlayerMatchData>() is { IsOwn: false, playerName.Length: > 0 } data
                && (one.GetComponent<Player>() || one.GetComponent<TankAuthority>() is { isControlled: true }
                    || one.GetComponent<OnlineRacer>() is { isRival: true })) others.Add(data);
    }

    static Camera? WholeMap =>
        GPCameraManager.Instance.Alive()?.mapCamera.Alive() is { SceneObject.ActiveInHierarchy: true } map ? map : null;

    static Camera? Seeing()
    {
        if (WholeMap is { } map) return map;
        if (GamePlayManager.Instance.Alive() is not { } play) return null;
        return play.characterCamera.Alive() is { IsActiveAndEnabled: true } walking ? walking
            : play.vehicleCamera.Alive() is { IsActiveAndEnabled: true } driving ? driving : null;
    }

    /// <returns>How much of it is seen.</returns>
    static float Place(TextLabel label, PlayerMatchData who, Camera camera)
    {
        if (!who.SceneObject.ActiveInHierarchy) return 0f;
        var roof = who.GetComponent<CarModel>() is { } car ? car.BodyBounds.Centre.Y + car.BodyBounds.Extents.Y : HeadHeight;
        var place = who.Transform.Position + (roof + Above) * Vector3.UnitY;
        var (from, distance) = (camera.Transform.Position, Vector3.Distance(camera.Transform.Position, place));
        var screen = camera.WorldToScreen(place);
        var opacity = 1f;
        if (camera == WholeMap) screen.Y += OverArrow;
        else if (distance > FadesTo || screen.Z <= 0f) return 0f;
        else if (Physics.Raycast(from, (place - from) / distance, out _, distance, Hiding)) return 0f;
        else opacity = Math.Clamp((FadesTo - distance) / (FadesTo - FadesFrom), 0f, 1f);
        (label.Text, label.Color) = (who.playerName!, Palette.Text with { A = opacity });
        label.Transform.Position = screen with { Z = 0f };
        return opacity;
    }

    public static NamesOverHeads Add(Component canvas)
    {
        var area = Kit.Area(canvas, "Names").Filling();
        var labels = new TextLabel[Most];
        for (var i = 0; i < labels.Length; i++)
        {
            labels[i] = Kit.Text(area, "", Sizes.Caption, $"Name {i}", isBold: true, alignment: TextAlignment.Middle)
                .Sized(320f, 32f).At(0.5f, 0.5f).Hidden();
            (labels[i].ReadsMarks, labels[i].Wraps) = (false, false);
            labels[i].ShadowColor = Palette.BackLow;
        }
        return area.SceneObject.AddComponent<NamesOverHeads>(n => n.labels = labels);
    }
}
