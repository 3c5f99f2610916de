namespace ZarnEngine;

public sealed class MeshRenderer : Renderer
{
    public Mesh? Mesh { get; set; }

    /// <summary>Never moves from the next picture on: it may be merged with its neighbours.</summary>
    public bool IsStatic
    {
        get => isStatic;
        set
        {
            if (isStatic == value) return;
            var wasListed = isListed;
            if (wasListed) Unlist();
            isStatic = value;
            if (wasListed) List();
        }
    }

    bool isStatic;
    [Runtime] bool isListed;
    [Runtime] internal (int, int)? StaticBlock;

    public override Bounds LocalBounds => Mesh ? Mesh.Bounds : default;

    protected internal override void OnEnabled() => List();
    protected internal override void OnDisabled() => Unlist();

    void List()
    {
        isListed = true;
        if (isStatic) Game.Current.Drawing.StaticPieces.Add(this);
        else Game.Current.Drawing.Add(this);
    }

    void Unlist()
    {
        isListed = false;
        if (isStatic) Game.Current.Drawing.StaticPieces.Remove(this);
        else Game.Current.Drawing.Remove(this);
    }

    public override Bounds Bounds => LocalBounds.Transformed(Transform.LocalToWorld);
}
