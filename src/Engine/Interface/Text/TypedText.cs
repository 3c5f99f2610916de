using System.Globalization;
using System.Text;

namespace ZarnEngine;

/// <summary>Checks whether players can read a text that somebody has typed.</summary>
public static class TypedText
{
    /// <summary>Returns whether the font has each character and none is invisible, such as a joiner or a direction mark.</summary>
    public static bool IsReadable(string text)
    {
        foreach (var rune in text.EnumerateRunes())
            if (rune.Value != ' ' && (IsHidden(rune) || !Typeface.Normal.Has(rune.Value)))
                return false;
        return true;
    }

    static bool IsHidden(Rune rune) =>
        Rune.GetUnicodeCategory(rune)
            is UnicodeCategory.Control
                or UnicodeCategory.Format
                or UnicodeCategory.SpaceSeparator
                or UnicodeCategory.LineSeparator
                or UnicodeCategory.ParagraphSeparator
                or UnicodeCategory.NonSpacingMark
                or UnicodeCategory.EnclosingMark
                or UnicodeCategory.Surrogate
                or UnicodeCategory.PrivateUse
                or UnicodeCategory.OtherNotAssigned;
}
