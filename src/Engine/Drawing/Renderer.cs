namespace ZarnEngine;

/// <summary>Draws something in the world with materials.</summary>
public abstract class Renderer : Component
{
    const string OwnMark = " (Instance)";

    Material?[] materials = [];

    /// <summary>Materials that belong to this renderer alone. A copied renderer has none.</summary>
    [Runtime]
    Material?[] own = [];

    /// <summary>Materials by slot. Changing one affects all renderers that share it.</summary>
    public Material?[] SharedMaterials
    {
        get => materials;
        set => materials = value;
    }
    public Material? SharedMaterial
    {
        get => materials.Length > 0 ? materials[0] : null;
        set
        {
            if (materials.Length == 0)
                materials = [value];
            else
                materials[0] = value;
        }
    }

    /// <summary>This renderer's own copies of the materials, created on first access. " (Instance)" is added to their names.</summary>
    public Material?[] Materials
    {
        get
        {
            for (var i = 0; i < materials.Length; i++)
                MakeOwn(i);
            return materials;
        }
        set => materials = value;
    }

    public Material? Material
    {
        get
        {
            if (materials.Length > 0)
                MakeOwn(0);
            return SharedMaterial;
        }
        set => SharedMaterial = value;
    }

    /// <summary>Index of the lightmap that contains the object's baked light; -1 for none.</summary>
    public int LightmapIndex { get; set; } = -1;

    /// <summary>Scale and offset of the object's area in the lightmap.</summary>
    public System.Numerics.Vector4 LightmapScaleOffset { get; set; }

    public bool CastsShadow { get; set; } = true;

    /// <summary>In world space.</summary>
    public virtual Bounds Bounds => new(Transform.Position, default);

    /// <summary>In the object's own space.</summary>
    public virtual Bounds LocalBounds => default;

    /// <summary>Whether the object is in view of an active camera. This also works without a window.</summary>
    public bool IsVisible => IsActiveAndEnabled && Game.Current.Drawing.Sees(this);

    [Runtime]
    internal int PlaceInList;

    protected internal override void OnEnabled() => Game.Current.Drawing.Add(this);

    protected internal override void OnDisabled() => Game.Current.Drawing.Remove(this);

    /// <summary>Adds quads that are rebuilt for each view, in world space.</summary>
    internal virtual void AddQuads(QuadStream quads) { }

    void MakeOwn(int slot)
    {
        if (own.Length < materials.Length)
            Array.Resize(ref own, materials.Length);
        if (materials[slot] is not { } shared || ReferenceEquals(own[slot], shared))
            return;
        var name = shared.Name.EndsWith(OwnMark, StringComparison.Ordinal) ? shared.Name : shared.Name + OwnMark;
        materials[slot] = own[slot] = new Material(shared) { Name = name };
    }
}
