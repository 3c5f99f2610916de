namespace ZarnEngine;

/// <summary>A texture that a camera draws into instead of the window: a minimap, a mirror.</summary>
public sealed class RenderTexture : Texture
{
    public RenderTexture(int width, int height)
    {
        Width = width;
        Height = height;
        Game.Current.Drawing.RenderTextures.Add(this);
    }

    internal override void Release()
    {
        Game.Current.Drawing.RenderTextures.Remove(this);
        base.Release();
    }
}
