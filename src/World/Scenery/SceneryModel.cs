using System.Numerics;

namespace ZarnWorld;

/// <summary>A thing that stands about in many places: one mesh for all of them, so that they are drawn together.</summary>
public sealed record SceneryModel(string Name, Mesh Mesh, Material[] Materials)
{
    /// <summary>What a car hits; none where it drives through.</summary>
    public Bounds? Solid { get; init; }

    /// <summary>The same for what stands on several feet.</summary>
    public IReadOnlyList<Bounds> Posts { get; init; } = [];

    /// <summary>Boxes that its walls fill up to their tops, where these aren't simply <see cref="Solid"/>: the main one first.</summary>
    public IReadOnlyList<Bounds>? Bodies { get; init; }

    /// <summary>Grass and the like: their shadows would cost more than they show.</summary>
    public bool CastsShadow { get; init; } = true;

    /// <summary>Metres: nearer by something else takes its place.</summary>
    public float SeenFrom { get; init; }

    /// <summary>Stands in for it where nobody comes near; may have a stand-in itself.</summary>
    public SceneryModel? FromAfar { get; init; }

    /// <summary>Beyond it, metres, the stand-in is drawn.</summary>
    public float NearTo { get; init; } = 60f;

    /// <summary>Beyond it, metres, small things aren't drawn at all.</summary>
    public float SeenTo { get; init; } = float.PositiveInfinity;

    /// <summary>It stands in so many places that one draw for all of them in sight beats merging it with its neighbours.</summary>
    public bool IsOneOfMany { get; init; }

    /// <summary>Itself and its stand-ins, with the metres from and to which each is drawn.</summary>
    public IEnumerable<(SceneryModel Model, float From, float To)> Levels
    {
        get
        {
            var from = SeenFrom;
            for (var model = this; model is not null; model = model.FromAfar)
                yield return (model, from, from = model.FromAfar is null ? SeenTo : model.NearTo);
        }
    }

    public SceneObject Place(Transform? parent, Vector3 foot, float heading = 0f, float scale = 1f)
    {
        var placed = new SceneObject(Name, parent);
        placed.Transform.SetPositionAndRotation(foot, Rotations.FromEuler(0f, heading, 0f));
        placed.Transform.LocalScale = new(scale);
        foreach (var (model, from, to) in Levels)
            Show(model, from, to);
        if (Solid is { } solid)
            placed.AddComponent<BoxCollider>(b => (b.Centre, b.Size) = (solid.Centre, solid.Size));
        foreach (var post in Posts)
            placed.AddComponent<BoxCollider>(b => (b.Centre, b.Size) = (post.Centre, post.Size));
        return placed;

        void Show(SceneryModel model, float from, float to) =>
            placed.AddComponent<MeshRenderer>(r =>
            {
                r.Mesh = model.Mesh;
                r.SharedMaterials = model.Materials;
                r.IsStatic = true;
                r.CastsShadow = CastsShadow;
                // Without limits it can be merged with its neighbours.
                if (IsOneOfMany || from > 0f || to < float.PositiveInfinity)
                    (r.DetailOf, r.SeenFrom, r.SeenTo) = (placed.Transform, from, to);
            });
    }

    /// <summary>The builder's slots become materials: "Windows" and "Lamp" shine at night, all others take the vertices' colours.</summary>
    public static SceneryModel From(string name, MeshBuilder builder, Bounds? solid = null)
    {
        var (mesh, slots) = builder.Build(name);
        return new(name, mesh, [.. slots.Select(SceneryMaterials.For)]) { Solid = solid };
    }
}
