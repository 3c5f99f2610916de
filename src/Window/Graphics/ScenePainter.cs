using System.Numerics;
using Raylib_cs;
using ZarnEngine;

namespace ZarnWindow;

/// <summary>Draws the 3D scene: the sun's shadows first, then each camera's picture.</summary>
sealed class ScenePainter
{
    // OpenGL's faces. Outer sides run clockwise on the screen in the game's left-handed frame, which OpenGL takes for the back.
    const int Front = 0, Back = 1;

    /// <summary>From -1..1 to a texture's 0..1.</summary>
    static readonly Matrix4x4 ToMap = Matrix4x4.CreateScale(0.5f) * Matrix4x4.CreateTranslation(0.5f, 0.5f, 0.5f);

    readonly SurfacePainter surfaces = new();
    readonly SkyPainter sky = new();
    readonly BillboardPainter billboards = new();
    readonly PictureCopy copy = new();
    readonly MeshLoader loader = new();
    readonly PictureTexture clouds = CloudMap.Make();
    CardTarget? shadowMap, scaledPicture;

    /// <summary>Leaves the window as the place to draw.</summary>
    public void Draw(DrawingState drawing)
    {
        var world = drawing.World;
        world.Prepare();
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        if (world.Shadow.IsOn) DrawShadows(world.Shadow);
        var light = new Daylight(drawing.Surroundings, world.Sun, CardTexture.IdOf(clouds), world.Shadow.IsOn ? shadowMap!.DepthId
            : 0, world.Shadow.View.ViewProjection * ToMap);

        light.BindClouds();
        var scaled = ScaledPicture(drawing);
        for (var i = 0; i < world.Cameras.Count; i++)
        {
            var camera = world.Cameras[i];
            var target = camera.Target ? CardTarget.Of(camera.Target) : scaled;
            if (target is null) UseWindow(drawing);
            else target.Use();
            DrawCamera(camera, world.ViewOf(i), light, world.Lights, isUpsideDown: target is not null);
        }
        UseWindow(drawing);
        if (scaled is not null) copy.Draw(scaled);
        loader.LoadSome(world);
    }

    /// <summary>Null while the 3D picture has the window's own size.</summary>
    CardTarget? ScaledPicture(DrawingState drawing)
    {
        if (drawing.RenderScale == 1f) return scaledPicture = null;
        var (width, height) = (Math.Max((int)(drawing.Width * drawing.RenderScale), 1),
            Math.Max((int)(drawing.Height * drawing.RenderScale), 1));
        if (scaledPicture is null || scaledPicture.Width != width || scaledPicture.Height != height) scaledPicture = new(width, height);
        return scaledPicture;
    }

    static void UseWindow(DrawingState drawing)
    {
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, drawing.Width, drawing.Height);
    }

    void DrawShadows(SunShadow shadow)
    {
        if (shadowMap is null || shadowMap.Width != shadow.Size) shadowMap = new(shadow.Size, shadow.Size, hasColor: false);
        shadowMap.Use();
        Rlgl.ClearScreenBuffers();
        Rlgl.SetCullFace(Front);
        surfaces.DrawDepths(shadow.View);
    }

    /// <param name="isUpsideDown">A texture keeps its top row first, like every other picture; OpenGL would put it last.</param>
    void DrawCamera(Camera camera, View view, in Daylight light, LocalLights lights, bool isUpsideDown)
    {
        Rlgl.SetCullFace(isUpsideDown ? Back : Front);
        if (camera.Background != CameraBackground.Nothing)
        {
            var color = camera.BackgroundColor;
            Rlgl.ClearColor(Byte(color.R), Byte(color.G), Byte(color.B), Byte(color.A));
            Rlgl.ClearScreenBuffers();
        }
        var viewProjection = isUpsideDown ? view.ViewProjection * Matrix4x4.CreateScale(1f, -1f, 1f) : view.ViewProjection;
        if (view.Mirror is { } mirror)
        {
            // The mirrored eye looks at the world as it is, so its light stays right; only the faces turn round.
            Rlgl.SetCullFace(isUpsideDown ? Front : Back);
            surfaces.Begin(view, mirror * viewProjection, Vector3.Transform(view.Eye, mirror), light, lights);
            surfaces.DrawSolid(view);
            Rlgl.SetCullFace(isUpsideDown ? Back : Front);
        }
        surfaces.Begin(view, viewProjection, view.Eye, light, lights);
        surfaces.DrawSolid(view);
        if (camera.Background == CameraBackground.Sky) sky.Draw(camera, light, isUpsideDown);
        if (view.SeeThrough.Length == 0) return;
        billboards.Begin(view, viewProjection, light);
        DrawSeeThrough(view);
    }

    void DrawSeeThrough(View view)
    {
        Rlgl.EnableColorBlend();
        Rlgl.DisableDepthMask();
        foreach (ref readonly var draw in view.SeeThrough)
        {
            var material = draw.IsMesh ? draw.Mesh.Material : draw.Quads.Material;
            Blending.Set(material is { Kind: SurfaceKind.Additive } ? BlendMode.Additive : BlendMode.Alpha);
            if (draw.IsMesh) surfaces.Draw(draw.Mesh, view.Poses);
            else billboards.Draw(draw.Quads);
        }
        Blending.Set(BlendMode.Alpha);
        Rlgl.EnableDepthMask();
    }

    static byte Byte(float part) => (byte)(Math.Clamp(part, 0f, 1f) * 255f + 0.5f);
}
