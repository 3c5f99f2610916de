using System.Numerics;

namespace ZarnStudios;

/// <summary>
/// What a walker sees of being hurt: a red arc on the side from which it came, and a red edge around the picture, which stays while he has
/// little health left.
/// </summary>
public sealed class HurtMarks : Component
{
    const int Most = 4;

    /// <summary>Canvas units.</summary>
    const float Diameter = 460f,
        Width = 18f;

    /// <summary>The share of the circle that a mark takes.</summary>
    const float Share = 0.13f;
    const float ArcSeconds = 1.6f,
        EdgeSeconds = 0.6f;

    /// <summary>The share of his health below which the edge stays.</summary>
    public const float Little = 0.35f;

    /// <summary>So dark that nobody takes it for the light of an alarm.</summary>
    static readonly Color edgeColor = Color.Parse("#5C0010");
    const float EdgeStrength = 0.6f;

    /// <summary>Share of his health that a hit costs which fills the edge; a scratch shows so much of it.</summary>
    const float Heavy = 0.2f,
        Scratch = 0.25f;

    [Authored]
    public Image[] Arcs = [];

    [Authored]
    public Image Edge = null!;

    [Runtime]
    readonly (SceneObject? Attacker, Vector3 From, float Left)[] hits = new (SceneObject?, Vector3, float)[Most];

    /// <summary>1 is as strong as it gets.</summary>
    [Runtime]
    float edge;

    protected override void OnEnabled() => Hear(CharacterHealth.PlayerHurt, Show);

    void Show(Hit hit)
    {
        var whole = CharacterHealth.Get(Characters.MainPlayer.Object)?.MaxHealth ?? 100f;
        edge = MathF.Max(edge, Math.Clamp(hit.Damage / whole / Heavy, Scratch, 1f));
        // An explosion hurts from where it was, not from where its thrower stands.
        var from = hit.Type != HitType.Explosion && hit.Attacker ? hit.Attacker.Transform.Position : hit.Position + hit.Normal * 10f;
        var place = 0;
        for (var i = 0; i < Most; i++)
        {
            if (hits[i].Left > 0f && ReferenceEquals(hits[i].Attacker, hit.Attacker))
            {
                place = i;
                break;
            }
            if (hits[i].Left < hits[place].Left)
                place = i;
        }
        hits[place] = (hit.Attacker, from, ArcSeconds);
    }

    protected override void OnLateFrame()
    {
        var (player, camera) = (Characters.MainPlayer.Object.Alive(), Camera.Main);
        for (var i = 0; i < Most; i++)
        {
            ref var hit = ref hits[i];
            hit.Left -= Time.Delta;
            var isShown = hit.Left > 0f && player && camera;
            if (Arcs[i].SceneObject.ActiveSelf != isShown)
                Arcs[i].SceneObject.SetActive(isShown);
            if (!isShown)
                continue;
            Arcs[i].Color = Palette.Bad with { A = MathF.Min(2f * hit.Left / ArcSeconds, 1f) };
            Arcs[i].FillFrom =
                Util.AngleBetween(
                    Util.HorizontalAngle(camera!.Transform.Forward),
                    Util.HorizontalAngle(hit.From - player!.Transform.Position)
                )
                - 180f * Share;
        }
        ShowEdge(player);
    }

    void ShowEdge(SceneObject? player)
    {
        edge = MathF.Max(edge - Time.Delta / EdgeSeconds, 0f);
        var health = CharacterHealth.Get(player);
        var lack = health ? Math.Clamp(1f - health.Health / health.MaxHealth / Little, 0f, 1f) : 0f;
        var strength = EdgeStrength * MathF.Max(edge, lack);
        var isShown = strength > 0f;
        if (Edge.SceneObject.ActiveSelf != isShown)
            Edge.SceneObject.SetActive(isShown);
        if (isShown)
            Edge.Color = edgeColor with { A = strength };
    }

    public static HurtMarks Add(Component page)
    {
        var area = Kit.Area(page, "Hurt").Filling();
        var edge = Kit.Fill(area, "Edge", Palette.Bad).Filling().Hidden();
        (edge.Sprite, edge.CatchesPointer) = (Glows.Edge, false);
        var arcs = new Image[Most];
        for (var i = 0; i < Most; i++)
        {
            arcs[i] = Kit.Fill(area, "From", Palette.Bad, Diameter).Sized(Diameter, Diameter).At(0.5f, 0.5f).Hidden();
            (arcs[i].Fill, arcs[i].FillAmount, arcs[i].OutlineWidth, arcs[i].CatchesPointer) = (ImageFill.Radial, Share, Width, false);
        }
        return area.SceneObject.AddComponent<HurtMarks>(h => (h.Arcs, h.Edge) = (arcs, edge));
    }
}
