namespace ZarnEngine;

/// <summary>Length that a widget asks for along one axis, and its share of leftover room.</summary>
readonly record struct LengthRequest(float Min, float Preferred, float Share)
{
    /// <summary>
    /// Returns what the widget's layout element, layout group or text asks for. If there are none, this is its current size.
    /// </summary>
    public static LengthRequest Of(RectTransform rect, int axis)
    {
        float min = -1f;
        float preferred = -1f;
        float share = -1f;
        float shrunkenText = -1f;
        var isStated = false;
        foreach (var component in rect.SceneObject.ComponentSpan)
        {
            if (component.IsDestroyed || !component.Enabled)
                continue;
            switch (component)
            {
                case LayoutElement element:
                    isStated = true;
                    if (element.Min(axis) >= 0f)
                        min = element.Min(axis);
                    if (element.Preferred(axis) >= 0f)
                        (preferred, shrunkenText) = (element.Preferred(axis), -1f);
                    if (element.Share(axis) >= 0f)
                        share = element.Share(axis);
                    break;
                case LayoutGroup group when preferred < 0f:
                    (isStated, preferred) = (true, group.PreferredSize(axis));
                    break;
                case TextLabel label when preferred < 0f && rect.SceneObject.GetComponent<LayoutGroup>() is null:
                    isStated = true;
                    preferred = axis == 0 ? label.PreferredSize.X : label.PreferredSize.Y;
                    if (axis == 0 && CanShrink(label))
                        shrunkenText = preferred * label.MinFontSize / label.FontSize;
                    break;
            }
        }
        if (min < 0f)
            min = shrunkenText;
        if (preferred < 0f)
        {
            if (isStated && min >= 0f)
                preferred = min;
            else
                preferred = axis == 0 ? rect.Size.X : rect.Size.Y;
        }
        return new(MathF.Max(min, 0f), MathF.Max(preferred, min), MathF.Max(share, 0f));
    }

    /// <summary>Returns whether a long line gets a smaller font, instead of pushing its neighbors out of the row.</summary>
    static bool CanShrink(TextLabel label) => !label.Wraps && label.MinFontSize > 0f && label.MinFontSize < label.FontSize;
}
