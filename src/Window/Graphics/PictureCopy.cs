using System.Numerics;
using Silk.NET.OpenGL;
using ZarnEngine;

namespace ZarnWindow;

/// <summary>Stretches a finished picture, or its lower left part, over the whole target.</summary>
sealed class PictureCopy
{
    static readonly PictureEffects?[] Looks = [null, new(), new() { ChromaticAberration = 1f }];

    /// <summary>Shader programs, each built when first needed, because most players never change the smoothing.</summary>
    readonly ShaderProgram?[] programs = new ShaderProgram?[8];

    readonly FullTriangle triangle = new();

    /// <param name="isSmoothed">Whether to smooth jagged edges.</param>
    public void Draw(CardTarget picture, int width, int height, bool isSmoothed, PictureEffects? effects)
    {
        // A graphics driver compiles a shader program when it's first used. Do that now for all effects, so that the picture doesn't
        // stutter when the car first gets fast enough for them.
        if (programs[isSmoothed ? 1 : 0] is null)
            foreach (var look in Looks)
                Copy(picture, width, height, isSmoothed, look);
        Copy(picture, width, height, isSmoothed, effects);
    }

    void Copy(CardTarget picture, int width, int height, bool isSmoothed, PictureEffects? effects)
    {
        var hasAberration = effects is { ChromaticAberration: > 0f };
        var program = programs[(isSmoothed ? 1 : 0) + (effects is null ? 0 : 2) + (hasAberration ? 4 : 0)] ??= Make(
            isSmoothed,
            effects is not null,
            hasAberration
        );
        program.Use();
        program.Set("picture", 0);
        program.Set("part", new Vector2((float)width / picture.Width, (float)height / picture.Height));
        if (effects is not null)
        {
            program.Set("distortion", effects.LensDistortion ?? 0f);
            program.Set("aberration", effects.ChromaticAberration ?? 0f);
            program.Set("speedBlur", effects.SpeedBlur);
        }
        TextureSlots.Bind(0, picture.ColorId);
        Gl.Disable(EnableCap.Blend);
        Gl.Disable(EnableCap.DepthTest);
        triangle.Draw();
    }

    static ShaderProgram Make(bool isSmoothed, bool hasEffects, bool hasAberration)
    {
        List<string> switches = [];
        if (isSmoothed)
            switches.Add("SMOOTH");
        if (hasEffects)
            switches.Add("EFFECTS");
        if (hasAberration)
            switches.Add("PARTED");
        return new("copy", [.. switches]);
    }
}
