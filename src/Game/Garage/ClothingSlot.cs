namespace ZarnStudios;

/// <summary>A slot of the player's character that holds one piece at a time, such as "hair", "dress" or "shoe".</summary>
[Runtime]
sealed class ClothingSlot(string kind, Event<SceneObject> changed)
{
    public string Kind { get; } = kind;

    /// <summary>Whether the character stays hidden while this slot is empty.</summary>
    public bool IsRequired { get; } = kind is "dress" or "pant";

    /// <summary>Raised after a new piece has been created, to fit it to the character's body.</summary>
    public Event<SceneObject> Changed { get; } = changed;

    /// <summary>The item requested last. Its meshes may still be loading.</summary>
    public string Wanted { get; set; } = "";

    public SceneObject? Piece { get; private set; }

    public void TakeOff()
    {
        EngineObject.Destroy(Piece);
        Piece = null;
        Wanted = "";
    }

    public void Replace(SceneObject piece)
    {
        EngineObject.Destroy(Piece);
        Piece = piece;
    }
}
