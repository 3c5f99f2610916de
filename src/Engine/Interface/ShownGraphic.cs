namespace ZarnEngine;

/// <summary>A graphic with the combined effect of all groups, widgets and masks that apply to it.</summary>
readonly record struct ShownGraphic(Graphic Graphic, float Opacity, PixelRectangle Clip, bool BlocksPointer);
