/*
 * Switches a canvas group's response to input by setting both of its input flags together,
 * optionally with its opacity.
 */
namespace ZarnStudios;

static class CanvasGroupExtension
{
    public static void TakeInput(this CanvasGroup group, bool takesInput)
    {
        group.Interactable = takesInput;
        group.BlocksPointer = takesInput;
    }

    public static void Set(this CanvasGroup group, float opacity, bool takesInput)
    {
        group.Opacity = opacity;
        group.TakeInput(takesInput);
    }
}
