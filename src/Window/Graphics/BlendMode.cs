namespace ZarnWindow;

/// <summary>Ways to combine a transparent surface with the picture behind it.</summary>
enum BlendMode
{
    Alpha,
    Additive,

    /// <summary>Brightens the picture behind in proportion to its own color.</summary>
    Multiplied,
}
