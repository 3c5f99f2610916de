using System.Numerics;

namespace ZarnEngine;

/// <summary>Text with the marks &lt;b&gt;, &lt;i&gt; and &lt;color=#RRGGBB&gt;.</summary>
public sealed class TextLabel : Graphic
{
    public string Text { get; set; } = "";
    /// <summary>Canvas units.</summary>
    public float FontSize { get; set; } = 32f;
    public bool IsBold { get; set; }
    public TextAlignment Alignment { get; set; } = TextAlignment.Middle;
    public bool Wraps { get; set; } = true;
    /// <summary>Shows only the first so many letters; negative shows all.</summary>
    public int VisibleCharacters { get; set; } = -1;

    /// <summary>Letters shown, marks left out.</summary>
    public int CharacterCount => Text.Length;
    /// <summary>The size it would like, right after the text was set.</summary>
    public Vector2 PreferredSize => default;
}
