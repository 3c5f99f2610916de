namespace ZarnEngine;

/// <summary>A graphic with what all the groups and masks above it add up to.</summary>
readonly record struct ShownGraphic(Graphic Graphic, float Opacity, PixelRectangle Clip, bool BlocksPointer);
