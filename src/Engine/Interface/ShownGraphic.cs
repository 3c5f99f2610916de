namespace ZarnEngine;

/// <summary>A graphic with the combined effect of all groups and masks on its ancestors.</summary>
readonly record struct ShownGraphic(Graphic Graphic, float Opacity, PixelRectangle Clip, bool BlocksPointer);
