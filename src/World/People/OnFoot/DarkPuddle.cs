using System.Numerics;

namespace ZarnWorld;

/// <summary>A flat dark puddle that spreads under a character who has fallen and stays down.</summary>
sealed class DarkPuddle : Component
{
    /// <summary>Time until the character lies on the ground, in seconds.</summary>
    const float FallSeconds = 1.3f;

    /// <summary>Time until the puddle has its full size, in seconds.</summary>
    const float SpreadSeconds = 6f;

    /// <summary>Full radius, in meters.</summary>
    const float Radius = 0.42f;

    /// <summary>Height above the ground, in meters.</summary>
    const float OffGround = 0.012f;

    static readonly Material look = new("Puddle")
    {
        Kind = SurfaceKind.Transparent,
        Color = new(0.07f, 0.05f, 0.05f, 0.75f),
        Smoothness = 0.8f,
    };

    [Authored]
    public Transform Chest = null!;

    [Runtime]
    float seconds;

    /// <summary>Adds an inactive puddle, which the character's health component activates.</summary>
    public static SceneObject Add(Transform figure, Transform chest)
    {
        var holder = new SceneObject("Puddle", figure);
        holder.SetActive(false);
        var disc = new MeshBuilder("Puddle");
        Span<Vector3> rim = stackalloc Vector3[20];
        for (var i = 0; i < rim.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(-i * MathF.Tau / rim.Length);
            rim[i] = new Vector3(cos, 0f, sin) * (1f + 0.16f * MathF.Sin(i * 1.9f) + 0.10f * MathF.Sin(i * 3.1f));
        }
        disc.Face(rim);
        holder.AddComponent<MeshRenderer>(r => (r.Mesh, r.SharedMaterial, r.CastsShadow) = (disc.Build("Puddle").Mesh, look, false));
        holder.AddComponent<DarkPuddle>(p => p.Chest = chest);
        return holder;
    }

    protected override void OnEnabled() => (seconds, Transform.LocalScale) = (0f, new(0.001f));

    protected override void OnFrame()
    {
        var before = seconds;
        seconds += Time.Delta;
        if (before < FallSeconds && seconds >= FallSeconds)
        {
            var above = Chest.Position + new Vector3(0f, 0.4f, 0f);
            if (!Physics.Raycast(above, -Vector3.UnitY, out var ground, 1.5f, AIUtil.Geometry))
                return;
            Transform.SetPositionAndRotation(ground.Point + ground.Normal * OffGround, TwoBones.Between(Vector3.UnitY, ground.Normal));
        }
        if (seconds is > FallSeconds and < SpreadSeconds)
            Transform.LocalScale = new(Radius * Distance.Ease(seconds, FallSeconds, SpreadSeconds));
    }
}
