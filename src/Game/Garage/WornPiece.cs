namespace ZarnStudios;

/// <summary>A place on the figure that holds one piece at a time: "hair", "dress", "shoe" and so on.</summary>
[Runtime]
sealed class WornPiece(string kind, Event<SceneObject> changed)
{
    public string Kind { get; } = kind;

    /// <summary>Nobody is shown without it.</summary>
    public bool IsNeeded { get; } = kind is "dress" or "pant";

    /// <summary>Puts a new piece on the figure.</summary>
    public Event<SceneObject> Changed { get; } = changed;

    /// <summary>The item that was asked for last; its meshes may still be on their way.</summary>
    public string Wanted { get; set; } = "";
    public SceneObject? Piece { get; private set; }

    public void TakeOff()
    {
        EngineObject.Destroy(Piece);
        (Piece, Wanted) = (null, "");
    }

    public void Replace(SceneObject piece)
    {
        EngineObject.Destroy(Piece);
        Piece = piece;
    }
}
