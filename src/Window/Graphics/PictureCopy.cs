using Raylib_cs;

namespace ZarnWindow;

/// <summary>Stretches a finished picture over the whole place to draw.</summary>
sealed class PictureCopy
{
    readonly ShaderProgram program = new("copy", []);
    readonly FullTriangle triangle = new();

    public void Draw(CardTarget picture)
    {
        program.Use();
        program.Set("picture", 0);
        TextureSlots.Bind(0, picture.ColorId);
        Rlgl.DisableColorBlend();
        Rlgl.DisableDepthTest();
        triangle.Draw();
    }
}
