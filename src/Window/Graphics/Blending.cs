using Raylib_cs;

namespace ZarnWindow;

/// <summary>How see-through things mix with what is behind them.</summary>
static class Blending
{
    /// <summary>The library flushes its own drawing here and takes program and texture away with it.</summary>
    public static void Set(BlendMode mode)
    {
        Rlgl.SetBlendMode(mode);
        ShaderProgram.Leave();
        TextureSlots.Restore();
    }
}
