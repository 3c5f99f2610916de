using System.Numerics;

namespace ZarnWorld;

/// <summary>A bag so full that banknotes stick out.</summary>
public static class MoneyBag
{
    static readonly Color Canvas = new(0.24f, 0.27f, 0.2f);
    static readonly Color Strap = new(0.12f, 0.12f, 0.12f);
    static readonly Color Notes = new(0.46f, 0.66f, 0.44f);
    static SceneryModel? model;

    /// <summary>Adds the bag along x, with its origin in the middle of its base.</summary>
    public static MeshRenderer Add(Transform parent)
    {
        model ??= Make();
        var bag = new SceneObject("Money bag", parent);
        return bag.AddComponent<MeshRenderer>(static r => (r.Mesh, r.SharedMaterials) = (model!.Mesh, model.Materials));
    }

    static SceneryModel Make()
    {
        var look = new MeshBuilder("Paint") { Color = Canvas };
        look.TaperedBox(new(0f, 0.09f, 0f), new(0.56f, 0.18f, 0.3f), new(1.06f));
        look.TaperedBox(new(0f, 0.24f, 0f), new(0.59f, 0.12f, 0.32f), new(0.86f, 0.5f));
        look.Color = Strap;
        foreach (var x in (float[])[-0.16f, 0.16f])
        {
            look.Box(new(x, 0.16f, 0f), new(0.035f, 0.3f, 0.335f));
            look.Rod(new(x, 0.3f, 0f), new(x * 0.5f, 0.4f, 0f), 0.014f, 0.014f);
        }
        look.Rod(new(-0.08f, 0.4f, 0f), new(0.08f, 0.4f, 0f), 0.014f, 0.014f);
        look.Color = Notes;
        for (var i = 0; i < 7; i++)
        {
            look.Place =
                Matrix4x4.CreateFromQuaternion(Rotations.FromEuler(i * 19f % 50f - 25f, i * 67f, i * 31f % 40f - 20f))
                * Matrix4x4.CreateTranslation(-0.18f + i * 0.06f, 0.31f, i % 2 * 0.05f - 0.02f);
            look.Box(Vector3.Zero, new(0.15f, 0.012f, 0.07f));
        }
        look.Place = Matrix4x4.Identity;
        return SceneryModel.From("Money bag", look);
    }
}
