namespace ZarnEngine;

enum CopyKind
{
    /// <summary>Never changes: original and copy hold the same.</summary>
    Shared,

    /// <summary>The copy where the copied tree contains it, else the same one.</summary>
    EngineObject,
    Collection,

    /// <summary>A new one, field by field.</summary>
    Record,

    /// <summary>Kept only when it belongs to no object.</summary>
    Function,

    /// <summary>Belongs to the running original: the copy keeps what its constructor gave it.</summary>
    Left,
}
