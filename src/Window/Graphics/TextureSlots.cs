using Silk.NET.OpenGL;

namespace ZarnWindow;

/// <summary>
/// The texture in each of the shaders' slots. Cached, because binding a texture again would make the graphics driver check everything.
/// </summary>
static class TextureSlots
{
    static readonly uint[] Bound = new uint[8];
    static int active;

    public static void Bind(int slot, uint texture)
    {
        if (Bound[slot] == texture)
            return;
        if (active != slot)
            Gl.ActiveTexture(TextureUnit.Texture0 + (active = slot));
        Gl.BindTexture(TextureTarget.Texture2D, Bound[slot] = texture);
    }

    /// <summary>Call this after creating or writing a texture, which happens in the active slot.</summary>
    public static void Restore() => Gl.BindTexture(TextureTarget.Texture2D, Bound[active]);

    /// <summary>Call this when deleting textures, because their IDs are reused.</summary>
    public static void Forget() => Array.Clear(Bound);
}
