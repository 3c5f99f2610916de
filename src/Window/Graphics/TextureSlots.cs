using Raylib_cs;

namespace ZarnWindow;

/// <summary>Which textures the shaders see. To set what is set already costs the driver a check of everything.</summary>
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

    /// <summary>After a texture was written: the library does that in the active slot, and leaves it empty.</summary>
    public static void Restore() => Rlgl.EnableTexture(Bound[active]);

    /// <summary>After textures were deleted: their numbers come again.</summary>
    public static void Forget() => Array.Clear(Bound);
}
