namespace ZarnEngine;

public class MeshRenderer : Renderer
{
    public Mesh? Mesh { get; set; }

    /// <summary>Never moves from the next picture on: it may be merged with its neighbours.</summary>
    public bool IsStatic
    {
        get => isStatic;
        set
        {
            if (isStatic == value)
                return;
            var wasListed = isListed;
            if (wasListed)
                Unlist();
            isStatic = value;
            if (wasListed)
                List();
        }
    }

    bool isStatic;

    [Runtime]
    bool isListed;

    [Runtime]
    internal (int, int)? StaticBlock;

    // ---- Detail by distance: of several renderers that show one thing, a camera draws those that fit ----

    /// <summary>The thing whose distance counts, so that all its renderers change together; none for always.</summary>
    public Transform? DetailOf { get; set; }

    /// <summary>Metres.</summary>
    public float SeenFrom { get; set; }
    public float SeenTo { get; set; } = float.PositiveInfinity;

    /// <summary>A simple form that throws the shadow for finer meshes, which then needn't; no camera draws it.</summary>
    public bool OnlyCastsShadow { get; set; }

    /// <summary>Wears that renderer's materials, slot by slot, whatever becomes of them: two levels of detail never differ in paint or lit
    /// lamps.</summary>
    public MeshRenderer? DressedAs { get; set; }
    internal Material?[] WornMaterials => (DressedAs ? DressedAs : this).SharedMaterials;

    public override Bounds LocalBounds => Mesh ? Mesh.Bounds : default;

    protected internal override void OnEnabled() => List();

    protected internal override void OnDisabled() => Unlist();

    void List()
    {
        isListed = true;
        if (isStatic)
            Game.Current.Drawing.StaticPieces.Add(this);
        else
            Game.Current.Drawing.Add(this);
    }

    void Unlist()
    {
        isListed = false;
        if (isStatic)
            Game.Current.Drawing.StaticPieces.Remove(this);
        else
            Game.Current.Drawing.Remove(this);
    }

    public override Bounds Bounds => LocalBounds.Transformed(Transform.LocalToWorld);
}
