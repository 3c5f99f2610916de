using System.Numerics;
using Raylib_cs;
using ZarnEngine;

namespace ZarnWindow;

/// <summary>Draws the 3D scene: the sun's shadows first, then each camera's picture.</summary>
sealed class ScenePainter
{
    // OpenGL's faces. Outer sides run clockwise on the screen in the game's left-handed frame, which OpenGL takes for the back.
    const int Front = 0, Back = 1;

    readonly SurfacePainter surfaces = new();
    readonly SkyPainter sky = new();
    CardTarget? shadowMap;

    /// <summary>Of cameras that have no texture of their own.</summary>
    public void Draw(DrawingState drawing, Action useWindow)
    {
        var world = drawing.World;
        world.Prepare();
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        if (world.Shadow.IsOn) DrawShadows(world.Shadow);
        var light = new Daylight(drawing.Surroundings, world.Sun, world.Shadow.IsOn ? shadowMap!.DepthId : 0, world.Shadow.View.ViewProjection);

        for (var i = 0; i < world.Cameras.Count; i++)
        {
            var camera = world.Cameras[i];
            if (camera.Target) CardTarget.Of(camera.Target).Use();
            else useWindow();
            DrawCamera(camera, world.ViewOf(i), light);
        }
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
    }

    void DrawShadows(SunShadow shadow)
    {
        if (shadowMap is null || shadowMap.Width != shadow.Size) shadowMap = new(shadow.Size, shadow.Size, hasColor: false);
        shadowMap.Use();
        Rlgl.ClearScreenBuffers();
        Rlgl.SetCullFace(Front);
        surfaces.DrawDepths(shadow.View);
    }

    void DrawCamera(Camera camera, View view, in Daylight light)
    {
        // A texture keeps its top row first, like every other picture; OpenGL would put it last.
        var isUpsideDown = (bool)camera.Target;
        Rlgl.SetCullFace(isUpsideDown ? Back : Front);
        if (camera.Background != CameraBackground.Nothing)
        {
            var color = camera.BackgroundColor;
            Rlgl.ClearColor(Byte(color.R), Byte(color.G), Byte(color.B), Byte(color.A));
            Rlgl.ClearScreenBuffers();
        }
        surfaces.Begin(view, Matrix4x4.CreateScale(1f, isUpsideDown ? -1f : 1f, 1f), light);
        surfaces.DrawSolid(view);
        if (camera.Background == CameraBackground.Sky) sky.Draw(camera, light, isUpsideDown);
        surfaces.DrawSeeThrough(view);
    }

    static byte Byte(float part) => (byte)(Math.Clamp(part, 0f, 1f) * 255f + 0.5f);
}
