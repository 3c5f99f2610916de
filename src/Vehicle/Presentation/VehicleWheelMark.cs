namespace Rigwork.VFX;

/// <summary>
/// A piece of a tyre's mark on the ground: a flat ribbon with room for a fixed number of anchors. What isn't laid yet is
/// folded into its end, so nothing grows or is made anew while one slides.
/// </summary>
public sealed class VehicleWheelMark : ToolkitBehaviour
{
    public const int MostAnchors = 100;

    /// <summary>Metres between anchors: the least, and the most where it runs straight on.</summary>
    const float Spacing = 0.3f,
        StraightSpacing = 2.5f;

    /// <summary>A bend of some four degrees (its cosine), and a change of opacity, that need an anchor.</summary>
    const float Straight = 0.9976f,
        SameOpacity = 0.12f;

    /// <summary>Its picture repeats so often in a metre.</summary>
    const float Tiling = 0.5f;

    /// <summary>Metres.</summary>
    const float SeenTo = 160f;

    /// <summary>Anchors by which the drawn part grows.</summary>
    const int Step = 10;

    static readonly int[][] Bands = [.. Enumerable.Range(0, MostAnchors / Step + 1).Select(static i => Mesh.Band(i * Step))];

    [Runtime]
    Mesh? mesh;

    [Runtime]
    MeshRenderer? renderer;

    [Runtime]
    Vector3 lastPlace,
        lastWay;

    [Runtime]
    float lastOpacity;

    [Runtime]
    public int AnchorsCount { get; private set; }

    [Runtime]
    public int GroundIndex { get; private set; } = -1;
    public bool IsFull => AnchorsCount >= MostAnchors;

    /// <summary>It lies on its ground and goes with it.</summary>
    public static VehicleWheelMark? CreateNew(VehicleWheel wheel, Material material)
    {
        if (!wheel.GroundMapper)
            return null;
        var holder = new SceneObject("Mark");
        holder.Transform.SetParent(wheel.GroundMapper.Transform);
        return holder.AddComponent<VehicleWheelMark>(m => m.Prepare(holder, material));
    }

    void Prepare(SceneObject holder, Material material)
    {
        mesh = new Mesh
        {
            Name = "Mark",
            Vertices = new Vector3[2 * MostAnchors],
            Colors = new Color[2 * MostAnchors],
        };
        mesh.Normals = new Vector3[2 * MostAnchors];
        Array.Fill(mesh.Normals, Vector3.UnitY);
        mesh.TexturePoints = new Vector2[2 * MostAnchors];
        mesh.Submeshes = [Bands[1]];
        renderer = holder.AddComponent<MeshRenderer>(r =>
        {
            (r.Mesh, r.SharedMaterial, r.CastsShadow, r.Enabled) = (mesh, material, false, false);
            r.SeenTo = SeenTo;
        });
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
        if (renderer)
            (renderer.SharedMaterial, renderer.Enabled) = (material, false);
    }

    /// <summary>Brings the mark up to the tyre.</summary>
    public void UpdateMark(VehicleWheel wheel, float opacity)
    {
        if (mesh is null || !renderer)
            return;
        ref readonly var hit = ref wheel.LateHitInfo;
        var place = hit.Point + hit.Normal * Settings.wheelMarkGroundOffset;
        if (NeedsAnchor(place, opacity) && !IsFull)
        {
            AnchorsCount++;
            lastWay = AnchorsCount > 2 ? Vector3.Normalize(place - lastPlace) : default;
            (lastPlace, lastOpacity) = (place, opacity);
        }
        // Across the way the tyre goes: a wheel that slides sideways leaves a mark as wide as it is long.
        var way = wheel.Transform.TransformDirection(wheel.LateLocalVelocity);
        way -= hit.Normal * Vector3.Dot(way, hit.Normal);
        way = way.LengthSquared() > 0.01f ? Vector3.Normalize(way) : hit.ForwardDirection;
        var aside = MathF.Abs(Vector3.Dot(way, hit.SidewaysDirection));
        var right = Vector3.Cross(hit.Normal, way) * (wheel.Width * 0.5f * (1f + 0.6f * aside));
        var color = new Color(1f, 1f, 1f, AnchorsCount == 1 ? 0f : opacity);
        var along =
            AnchorsCount > 1
                ? mesh.TexturePoints[2 * AnchorsCount - 4].Y + Tiling * Vector3.Distance(place, PlaceOf(AnchorsCount - 2))
                : 0f;
        var drawn = (AnchorsCount + Step - 1) / Step;
        for (var i = AnchorsCount - 1; i < drawn * Step; i++)
        {
            (mesh.Vertices[2 * i], mesh.Vertices[2 * i + 1]) = (place - right, place + right);
            (mesh.Colors[2 * i], mesh.Colors[2 * i + 1]) = (color, color);
            (mesh.TexturePoints[2 * i], mesh.TexturePoints[2 * i + 1]) = (new(0f, along), new(1f, along));
        }
        mesh.Submeshes[0] = Bands[drawn];
        mesh.Changed();
        renderer.Enabled = AnchorsCount > 2;
    }

    Vector3 PlaceOf(int anchor) => (mesh!.Vertices[2 * anchor] + mesh.Vertices[2 * anchor + 1]) / 2f;

    /// <summary>The last anchor goes with the tyre until then.</summary>
    bool NeedsAnchor(Vector3 place, float opacity)
    {
        if (AnchorsCount < 2)
            return true;
        var way = place - lastPlace;
        var length = way.Length();
        return length >= Spacing
            && (
                length >= StraightSpacing
                || AnchorsCount < 4
                || Vector3.Dot(way, lastWay) < Straight * length
                || MathF.Abs(opacity - lastOpacity) > SameOpacity
            );
    }
}
