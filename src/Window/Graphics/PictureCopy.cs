using Raylib_cs;

namespace ZarnWindow;

/// <summary>Stretches a finished picture over the whole place to draw.</summary>
sealed class PictureCopy
{
    /// <summary>Each is made when it is first needed: most players see only one.</summary>
    ShaderProgram? plain, smooth;
    readonly FullTriangle triangle = new();

    /// <param name="isSmoothed">Softens the stairs of slanted edges.</param>
    public void Draw(CardTarget picture, bool isSmoothed)
    {
        var program = isSmoothed ? smooth ??= new("copy", ["SMOOTH"]) : plain ??= new("copy", []);
        program.Use();
        program.Set("picture", 0);
        TextureSlots.Bind(0, picture.ColorId);
        Rlgl.DisableColorBlend();
        Rlgl.DisableDepthTest();
        triangle.Draw();
    }
}
