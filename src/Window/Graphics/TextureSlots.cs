using Raylib_cs;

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
            Rlgl.ActiveTextureSlot(active = slot);
        Rlgl.EnableTexture(Bound[slot] = texture);
    }

    /// <summary>Call this after writing a texture: the library does that in the active slot, and leaves it empty.</summary>
    public static void Restore() => Rlgl.EnableTexture(Bound[active]);

    /// <summary>Call this when deleting textures, because their IDs are reused.</summary>
    public static void Forget() => Array.Clear(Bound);
}
