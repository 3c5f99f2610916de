using System.Numerics;
using Silk.NET.OpenGL;
using ZarnEngine;

namespace ZarnWindow;

/// <summary>Draws the sky wherever nothing solid covers it.</summary>
sealed class SkyPainter
{
    readonly ShaderProgram plain = new("sky", []);
    ShaderProgram? rich;
    readonly FullTriangle triangle = new();

    /// <summary>Draws the sky upside down, like every picture of the world.</summary>
    public void Draw(Camera camera, in Daylight light)
    {
        var transform = camera.Transform;
        var half = camera.OrthographicSize > 0f ? 0f : MathF.Tan(camera.FieldOfView * MathF.PI / 360f);
        var program = light.IsRich ? rich ??= new("sky", ["RICH"]) : plain;
        program.Use();
        light.Apply(program);
        program.Set("ahead", transform.Forward - transform.Right * (half * camera.Aspect * camera.CenterShift));
        program.Set("across", transform.Right * (half * camera.Aspect));
        program.Set("upwards", transform.Up * -half);
        Gl.Disable(EnableCap.Blend);
        Gl.DepthMask(false);
        triangle.Draw();
        Gl.DepthMask(true);
    }
}
