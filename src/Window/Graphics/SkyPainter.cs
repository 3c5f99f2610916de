using System.Numerics;
using Raylib_cs;
using ZarnEngine;

namespace ZarnWindow;

/// <summary>Fills what nothing solid covers.</summary>
sealed unsafe class SkyPainter
{
    readonly ShaderProgram program = new("sky", []);
    readonly uint array;

    public SkyPainter()
    {
        array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        // One triangle that covers the picture.
        ReadOnlySpan<Vector2> corners = [new(-1f, -1f), new(3f, -1f), new(-1f, 3f)];
        fixed (Vector2* first = corners) Rlgl.LoadVertexBuffer(first, corners.Length * sizeof(Vector2), false);
        VertexLayout.Set(0, 2, VertexLayout.Float, false, sizeof(Vector2), 0);
        Rlgl.DisableVertexArray();
    }

    public void Draw(Camera camera, in Daylight light, bool isUpsideDown)
    {
        var place = camera.Transform;
        var half = camera.OrthographicSize > 0f ? 0f : MathF.Tan(camera.FieldOfView * MathF.PI / 360f);
        program.Use();
        light.Apply(program);
        program.Set("ahead", place.Forward);
        program.Set("across", place.Right * (half * camera.Aspect));
        program.Set("upwards", place.Up * (isUpsideDown ? -half : half));
        Rlgl.DisableColorBlend();
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableDepthMask();
        Rlgl.EnableVertexArray(array);
        Rlgl.DrawVertexArray(0, 3);
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
    }
}
