using System.Numerics;

namespace ZarnEngine;

/// <summary>Everything that one camera, or the sun for its shadows, has to draw. Reused from frame to frame to avoid allocations.</summary>
public sealed class View
{
    struct Entry
    {
        public int Piece;
        public int Submesh;
        public float Distance;
        public uint Lights;
        public bool MayBeShaded;
        public bool MayFade;
    }

    /// <summary>
    /// Multiplier for a shadow caster's distance when its level of detail is chosen. A shadow shows less detail than its object, so a
    /// simpler mesh is enough.
    /// </summary>
    const float ShadowFarther = 5f;

    /// <summary>Share of an object's width that is added to its distance for the drawing order.</summary>
    const float WidthCounts = 0.4f;

    /// <summary>Passable things start to fade out within this share of the distance to what the camera follows.</summary>
    const float FadeShare = 0.45f;

    /// <summary>
    /// Bit of a key that separates the few objects that may fade from equal ones. Checking every pixel of a park's trees would be slow.
    /// </summary>
    const ulong SeparatelyDrawn = 1ul << 39;

    ulong[] keys = new ulong[256];
    Entry[] entries = new Entry[256];
    int entryCount;
    ulong[] order = new ulong[256];
    MeshDraw[] solid = new MeshDraw[256];
    SeeThroughDraw[] seeThrough = new SeeThroughDraw[64];
    float[] depths = new float[64];
    int solidCount;
    int seeThroughCount;
    Matrix4x4[] poses = new Matrix4x4[256];
    int poseCount;

    Horizon? ownHorizon;

    public Matrix4x4 ViewProjection { get; private set; }
    public Vector3 Eye { get; private set; }

    /// <summary>Distance from the camera, in meters, within which passable things start to fade out. 0 if nothing does.</summary>
    public float FadeDistance { get; private set; }

    /// <summary>Mirrors the world at the camera's reflecting floor.</summary>
    public Matrix4x4? Mirror { get; private set; }

    /// <summary>Opaque draw calls, roughly from near to far.</summary>
    public ReadOnlySpan<MeshDraw> Solid => solid.AsSpan(0, solidCount);

    /// <summary>Transparent draw calls, farthest first.</summary>
    public ReadOnlySpan<SeeThroughDraw> SeeThrough => seeThrough.AsSpan(0, seeThroughCount);

    public ReadOnlySpan<Matrix4x4> Poses => poses.AsSpan(0, poseCount);
    public QuadStream Quads { get; } = new();

    public int TriangleCount
    {
        get
        {
            var count = Quads.Count / 2;
            foreach (ref readonly var draw in Solid)
                count += draw.TriangleCount;
            foreach (ref readonly var draw in SeeThrough)
                if (draw.IsMesh)
                    count += draw.Mesh.TriangleCount;
            return count;
        }
    }

    /// <summary>Collects shadow casters, with no more detail than the viewer needs.</summary>
    /// <param name="finer">
    /// Projection of the finer shadow map, if there is one. Casters that lie entirely within it are left out, because that map has them.
    /// </param>
    internal void CollectCasters(
        WorldPieces pieces,
        Casters which,
        in Matrix4x4 viewProjection,
        Vector3 center,
        Vector3 viewer,
        float reach,
        Matrix4x4? finer = null
    )
    {
        Begin(viewProjection, center, fadeDistance: 0f);
        var frustum = new Frustum(viewProjection);
        if ((which & Casters.Static) != 0)
            for (var region = 0; region < pieces.RegionCount; region++)
                if (frustum.Touches(pieces.BoundsOf(region)))
                    AddCasters(pieces.PiecesOf(region, viewer, reach));
        if ((which & Casters.Movable) != 0)
            AddCasters((pieces.FirstMovable, pieces.Count));
        GroupSolid(pieces);

        void AddCasters((int From, int To) range)
        {
            for (var i = range.From; i < range.To; i++)
                if (
                    pieces[i].CastsShadow
                    && pieces[i].FitsFrom(viewer, reach, ShadowFarther)
                    && frustum.Touches(pieces[i].Bounds)
                    && !IsWithin(finer, pieces[i].Bounds)
                )
                    Add(pieces[i], i, default, mayBeShaded: false, onlySolid: true);
        }
    }

    /// <summary>
    /// Returns whether the box lies entirely inside the finer shadow map. The map's outermost edge doesn't count, because surfaces at the
    /// edge use the wide map.
    /// </summary>
    static bool IsWithin(in Matrix4x4? projection, in Bounds box)
    {
        const float edge = 0.97f;
        if (projection is not { } map)
            return false;
        var shown = box.Transformed(map);
        return shown.Min is { X: > -edge, Y: > -edge } && shown.Max is { X: < edge, Y: < edge };
    }

    /// <param name="sun">Direction to the sun.</param>
    internal void Collect(
        WorldPieces pieces,
        List<Renderer> others,
        LocalLights lights,
        SunShadow shadow,
        Vector3 sun,
        List<Occluders> houses,
        Camera camera,
        float reach
    )
    {
        Begin(camera.View * camera.Projection, camera.Transform.Position, camera.FollowDistance * FadeShare);
        var frustum = new Frustum(ViewProjection);
        Mirror = camera.MirrorFloor is { } floor ? Matrix4x4.CreateScale(1f, -1f, 1f, new(0f, floor, 0f)) : null;
        var mirrored = Mirror is { } mirror ? new Frustum(mirror * ViewProjection) : frustum;
        var horizon = HorizonOf(camera, houses);
        var shaded = new Frustum(shadow.View.ViewProjection);
        reach *= Magnification(camera);
        for (var region = 0; region < pieces.RegionCount; region++)
            if (IsSeen(pieces.BoundsOf(region)))
                AddSeen(pieces.PiecesOf(region, Eye, reach));
        AddSeen((pieces.FirstMovable, pieces.Count));
        GroupSolid(pieces);

        Quads.Begin(Eye, camera.Transform.Right, camera.Transform.Up, sun);
        foreach (var one in others)
            if ((1 << one.SceneObject.Layer & camera.LayerMask) != 0 && one.Bounds is var bounds && frustum.Touches(bounds))
                AddQuads(one, bounds, lights);
        Array.Sort(depths, seeThrough, 0, seeThroughCount);
        seeThrough.AsSpan(0, seeThroughCount).Reverse();

        bool IsSeen(in Bounds box) =>
            (frustum.Touches(box) || Mirror is not null && mirrored.Touches(box)) && horizon?.Hides(box) is not true;

        void AddSeen((int From, int To) range)
        {
            for (var i = range.From; i < range.To; i++)
            {
                ref readonly var piece = ref pieces[i];
                if (
                    piece.OnlyCastsShadow
                    || (piece.LayerBit & camera.LayerMask) == 0
                    || !piece.FitsFrom(Eye, reach)
                    || !IsSeen(piece.Bounds)
                )
                    continue;
                Add(
                    piece,
                    i,
                    lights.Reaching(piece.Bounds, mayMove: i >= pieces.FirstMovable),
                    shadow.IsOn && shaded.Touches(piece.Bounds),
                    onlySolid: false
                );
            }
        }
    }

    /// <summary>Returns null if houses can't be used to cull objects for this camera.</summary>
    Horizon? HorizonOf(Camera camera, List<Occluders> houses)
    {
        if (houses.Count == 0 || camera.OrthographicSize > 0f || camera.MirrorFloor is not null)
            return null;
        ownHorizon ??= new();
        ownHorizon.Look(houses, Eye);
        return ownHorizon.IsOpen ? null : ownHorizon;
    }

    /// <summary>
    /// Returns how much larger objects appear than with the usual field of view. Viewing distances are multiplied by this.
    /// </summary>
    static float Magnification(Camera camera)
    {
        const float UsualFieldOfView = 60f;
        return camera.OrthographicSize > 0f
            ? 1f
            : MathF.Tan(UsualFieldOfView / 2f * MathF.PI / 180f) / MathF.Tan(camera.FieldOfView / 2f * MathF.PI / 180f);
    }

    void Begin(in Matrix4x4 viewProjection, Vector3 eye, float fadeDistance)
    {
        ViewProjection = viewProjection;
        Eye = eye;
        FadeDistance = fadeDistance;
        entryCount = solidCount = seeThroughCount = poseCount = 0;
    }

    void Add(in Piece piece, int index, uint lights, bool mayBeShaded, bool onlySolid)
    {
        piece.Skinned?.FollowBones();
        // Large objects, especially the ground, begin near but extend far. Draw what stands on them first, because it hides them.
        var nearest = Vector3.Distance(piece.Bounds.ClosestPoint(Eye), Eye);
        var distance = nearest + MathF.Max(piece.Bounds.Size.X, piece.Bounds.Size.Z) * WidthCounts;
        var mayFade = nearest < FadeDistance && MayFade(piece);
        for (var part = 0; part < piece.Mesh.Submeshes.Length; part++)
        {
            if (piece.Mesh.Submeshes[part].Length == 0 || MaterialOf(piece, part) is not { } material)
                continue;
            if (!material.Kind.IsSeeThrough())
                AddSolid(piece, index, part, material, distance, lights, mayBeShaded, mayFade);
            else if (!onlySolid && !IsDark(material))
                AddSeeThrough(new(new(piece.Mesh, part, material, AddPose(piece.Pose), 1, lights, mayBeShaded), default), piece.Bounds);
        }
    }

    /// <summary>Returns whether anything passable is too close. The ground stays solid even if another object has its collider.</summary>
    bool MayFade(in Piece piece)
    {
        if (piece.LayerBit == 1 << Layers.Ground)
            return false;
        foreach (ref readonly var area in piece.Mesh.PassableAreas.AsSpan())
        {
            var box = piece.Pose.IsIdentity ? area : area.Transformed(piece.Pose);
            if (Vector3.Distance(box.ClosestPoint(Eye), Eye) < FadeDistance)
                return true;
        }
        return false;
    }

    /// <summary>Returns whether a glow is switched off, so that drawing it would change no pixel.</summary>
    static bool IsDark(Material material) =>
        material.Kind == SurfaceKind.Additive
        && material.Look is var look
        && (look.Color.W <= 0f || (look.Color + look.Emission) is { X: <= 0f, Y: <= 0f, Z: <= 0f });

    void AddQuads(Renderer renderer, in Bounds bounds, LocalLights lights)
    {
        var first = Quads.Count;
        renderer.AddQuads(Quads);
        if (Quads.Count == first)
            return;
        // A particle system is lit by the lamps around its origin, because smoke is thickest there.
        var lamps = lights.At(renderer is ParticleSystem ? renderer.Transform.Position : bounds.Center);
        AddSeeThrough(new(default, new(renderer.SharedMaterial, first, Quads.Count - first, renderer is ParticleSystem, lamps)), bounds);
    }

    /// <summary>Returns a submesh's material. Submeshes without one of their own use the last.</summary>
    static Material? MaterialOf(in Piece piece, int part) =>
        piece.Materials.Length == 0 ? null : piece.Materials[Math.Min(part, piece.Materials.Length - 1)];

    void AddSolid(in Piece piece, int index, int part, Material material, float distance, uint lights, bool mayBeShaded, bool mayFade)
    {
        if (entryCount == entries.Length)
        {
            Array.Resize(ref entries, entryCount * 2);
            Array.Resize(ref keys, entryCount * 2);
        }
        keys[entryCount] = (ulong)(uint)piece.Mesh.Number << 40 | (ulong)(byte)part << 32 | (uint)material.Number;
        if (mayFade)
            keys[entryCount] |= SeparatelyDrawn;
        entries[entryCount++] = new()
        {
            Piece = index,
            Submesh = part,
            Distance = distance,
            Lights = lights,
            MayBeShaded = mayBeShaded,
            MayFade = mayFade,
        };
    }

    void AddSeeThrough(in SeeThroughDraw draw, in Bounds bounds)
    {
        if (seeThroughCount == seeThrough.Length)
        {
            Array.Resize(ref seeThrough, seeThroughCount * 2);
            Array.Resize(ref depths, seeThroughCount * 2);
        }
        depths[seeThroughCount] = Vector3.DistanceSquared(bounds.Center, Eye);
        seeThrough[seeThroughCount++] = draw;
    }

    /// <summary>
    /// Combines equal submeshes with the same material into one draw call. Nearer distance ranges are drawn first, because they hide
    /// farther ones.
    /// </summary>
    void GroupSolid(WorldPieces pieces)
    {
        Array.Sort(keys, entries, 0, entryCount);
        if (solid.Length < entryCount)
        {
            solid = new MeshDraw[entries.Length];
            order = new ulong[entries.Length];
        }
        for (var i = 0; i < entryCount; )
        {
            ref readonly var piece = ref pieces[entries[i].Piece];
            var part = entries[i].Submesh;
            var material = MaterialOf(piece, part)!;
            var first = poseCount;
            var nearest = float.MaxValue;
            var lights = 0u;
            var mayBeShaded = false;
            var start = i;
            for (; i < entryCount && keys[i] == keys[start]; i++)
            {
                AddPose(pieces[entries[i].Piece].Pose);
                nearest = MathF.Min(nearest, entries[i].Distance);
                lights |= entries[i].Lights;
                mayBeShaded |= entries[i].MayBeShaded;
            }
            order[solidCount] = (ulong)RangeOf(nearest) << 32 | (uint)material.Number;
            solid[solidCount++] = new(piece.Mesh, part, material, first, poseCount - first, lights, mayBeShaded, entries[start].MayFade);
        }
        Array.Sort(order, solid, 0, solidCount);
    }

    /// <summary>
    /// Returns the range of distances that a draw call belongs to. Within a range, draw calls are sorted by material, because switching
    /// materials costs more than drawing a few pixels twice.
    /// </summary>
    static uint RangeOf(float distance) =>
        distance switch
        {
            < 4f => 0,
            < 12f => 1,
            < 35f => 2,
            < 90f => 3,
            < 220f => 4,
            _ => 5,
        };

    int AddPose(in Matrix4x4 pose)
    {
        if (poseCount == poses.Length)
            Array.Resize(ref poses, poseCount * 2);
        poses[poseCount] = pose;
        return poseCount++;
    }
}
