namespace ZarnEngine;

/// <summary>Textures with baked light. Renderers refer to a lightmap by its index.</summary>
public readonly record struct Lightmap(Texture? Color, Texture? Direction, Texture? ShadowMask);
