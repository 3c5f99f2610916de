namespace ZarnEngine;

/// <summary>Light baked into textures, for one slot of the scene.</summary>
public readonly record struct Lightmap(Texture? Color, Texture? Direction, Texture? ShadowMask);
