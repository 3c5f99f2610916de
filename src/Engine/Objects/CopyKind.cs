namespace ZarnEngine;

enum CopyKind
{
    /// <summary>Immutable: the original and the copy share the value.</summary>
    Shared,

    /// <summary>Replaced by its copy if it belongs to the copied tree, otherwise shared.</summary>
    EngineObject,

    Collection,

    /// <summary>Copied field by field into a new object.</summary>
    Record,

    /// <summary>A delegate; kept only if it captures nothing.</summary>
    Function,

    /// <summary>Not copied, because it belongs to the running original. The copy keeps what its constructor has set.</summary>
    Skipped,
}
