namespace ZarnEngine;

/// <summary>Whatever draws something in the world with materials.</summary>
public abstract class Renderer : Component
{
    const string OwnMark = " (Instance)";

    Material?[] materials = [];

    /// <summary>Those of the materials that no other renderer shares. A copied renderer has none.</summary>
    [Runtime]
    Material?[] own = [];

    /// <summary>By slot; what one renderer changes here, all that share it show.</summary>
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

    /// <summary>This renderer's own copies, made at the first read and named with " (Instance)".</summary>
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

    /// <summary>Where its baked light lies: which of the scene's lightmaps, and its scale and offset there.</summary>
    public int LightmapIndex { get; set; } = -1;
    public System.Numerics.Vector4 LightmapScaleOffset { get; set; }

    public bool CastsShadow { get; set; } = true;

    /// <summary>In the world.</summary>
    public virtual Bounds Bounds => new(Transform.Position, default);

    /// <summary>In the object's own space.</summary>
    public virtual Bounds LocalBounds => default;

    /// <summary>Lies in the view of an active camera. Worked out from the scene alone, so it holds without a window, too.</summary>
    public bool IsVisible => IsActiveAndEnabled && Game.Current.Drawing.Sees(this);

    [Runtime]
    internal int PlaceInList;

    protected internal override void OnEnabled() => Game.Current.Drawing.Add(this);

    protected internal override void OnDisabled() => Game.Current.Drawing.Remove(this);

    /// <summary>What it draws as quads that turn towards the camera, in the world's space.</summary>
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
