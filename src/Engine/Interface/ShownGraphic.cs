namespace ZarnEngine;

/// <summary>A graphic with the combined effect of all groups and masks above it.</summary>
readonly record struct ShownGraphic(Graphic Graphic, float Opacity, PixelRectangle Clip, bool BlocksPointer);
