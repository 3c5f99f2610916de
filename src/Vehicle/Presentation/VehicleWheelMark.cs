namespace Rigwork.VFX;

/// <summary>
/// A piece of a tyre's mark on the ground: a flat ribbon with room for a fixed number of anchors. What isn't laid yet is
/// folded into its end, so nothing grows or is made anew while one slides.
/// </summary>
public sealed class VehicleWheelMark : ToolkitBehaviour
{
    public const int MostAnchors = 100;
    /// <summary>Metres between anchors; the last one goes with the tyre until then.</summary>
    const float Spacing = 0.3f;

    [Runtime] Mesh? mesh;
    [Runtime] MeshRenderer? renderer;
    [Runtime] Vector3 lastPlace;

    [Runtime] public int AnchorsCount { get; private set; }
    [Runtime] public int GroundIndex { get; private set; } = -1;
    public bool IsFull => AnchorsCount >= MostAnchors;

    /// <summary>It lies on its ground and goes with it.</summary>
    public static VehicleWheelMark? CreateNew(VehicleWheel wheel, Material material)
    {
        if (!wheel.GroundMapper) return null;
        var holder = new SceneObject("Mark");
        holder.Transform.SetParent(wheel.GroundMapper.Transform);
        return holder.AddComponent<VehicleWheelMark>(m => m.Prepare(holder, material));
    }

    void Prepare(SceneObject holder, Material material)
    {
        mesh = new Mesh { Name = "Mark", Vertices = new Vector3[2 * MostAnchors], Colors = new Color[2 * MostAnchors] };
        mesh.Normals = new Vector3[2 * MostAnchors];
        Array.Fill(mesh.Normals, Vector3.UnitY);
        mesh.Submeshes = [Mesh.Band(MostAnchors)];
        renderer = holder.AddComponent<MeshRenderer>(r => (r.Mesh, r.SharedMaterial, r.CastsShadow, r.Enabled) = (mesh, material, false, false));
    }

    /// <summary>Anew, on another ground or another piece of the same.</summary>
    public void Begin(int ground, Transform on, Material material)
    {
        (AnchorsCount, GroundIndex) = (0, ground);
        if (Transform.Parent != on)
        {
            Transform.SetParent(on);
            Transform.SetPositionAndRotation(Vector3.Zero, Quaternion.Identity);
        }
        if (renderer) (renderer.SharedMaterial, renderer.Enabled) = (material, false);
    }

    /// <summary>Brings the mark up to the tyre.</summary>
    public void UpdateMark(VehicleWheel wheel, float opacity)
    {
        if (mesh is null || !renderer) return;
        ref readonly var hit = ref wheel.LateHitInfo;
        var place = hit.Point + hit.Normal * Settings.wheelMarkGroundOffset;
        var isNew = AnchorsCount < 2 || Vector3.DistanceSquared(place, lastPlace) >= Spacing * Spacing;
        if (isNew && !IsFull)
        {
            AnchorsCount++;
            lastPlace = place;
        }
        // Across the way the tyre goes: a wheel that slides sideways leaves a mark as wide as it is long.
        var way = wheel.Transform.TransformDirection(wheel.LateLocalVelocity);
        way -= hit.Normal * Vector3.Dot(way, hit.Normal);
        way = way.LengthSquared() > 0.01f ? Vector3.Normalize(way) : hit.ForwardDirection;
        var aside = MathF.Abs(Vector3.Dot(way, hit.SidewaysDirection));
        var right = Vector3.Cross(hit.Normal, way) * (wheel.Width * 0.5f * (1f + 0.6f * aside));
        var color = new Color(1f, 1f, 1f, AnchorsCount == 1 ? 0f : opacity);
        for (var i = AnchorsCount - 1; i < MostAnchors; i++)
        {
            (mesh.Vertices[2 * i], mesh.Vertices[2 * i + 1]) = (place - right, place + right);
            (mesh.Colors[2 * i], mesh.Colors[2 * i + 1]) = (color, color);
        }
        mesh.Changed();
        renderer.Enabled = AnchorsCount > 2;
    }
}
