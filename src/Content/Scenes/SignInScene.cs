using System.Numerics;
using Nimbo;
using Nimbo.UI;

namespace ZarnContent;

/// <summary>Where the game begins: a car in the dark, and the window to sign in.</summary>
public static class SignInScene
{
    public const string Name = "SignIn";
    const string ShownCar = "car16";

    public static readonly SceneDefinition Definition = new(Name, Build);

    static void Build()
    {
        GameManagers.PlaceSettings();
        BuildShowroom();
        // The garage comes next; what takes longest to make there is ready by then.
        Background.Run(static () => SurfaceTextures.Concrete);
        CharacterFigure.Prepare();
        var canvas = Kit.Canvas("Interface");
        canvas.SceneObject.AddComponent<CanvasRoot>();
        var titles = Kit.Area(canvas, "Titles").Filling();
        Entrance.AddTo(titles);
        Kit.Text(titles, "<i>ZARN</i>", 150f, "Game", isBold: true).At(0f, 1f, 96f, -64f);
        Kit.Text(titles, "DRIVE · STORY · CITY", Sizes.Body, "Motto", isBold: true, color: Palette.Accent).At(0f, 1f, 106f, -238f);

        // First: its cover must lie behind the login window.
        new SceneObject("Loading").AddComponent<LoadingScreen>();
        var signIn = new SceneObject("Sign-in").AddComponent<AuthContext>(a => a.autoLogin = true);
        if (CharacterSelectPanel.IsDue) CharacterSelectPanel.Add(canvas, signIn.SceneObject);
    }

    static void BuildShowroom()
    {
        var key = new SceneObject("Key light");
        key.Transform.LocalEulerAngles = new(34f, -6f, 0f);
        key.AddComponent<Light>(l => (l.Intensity, l.Color) = (1.9f, new(1f, 0.94f, 0.88f)));
        key.AddComponent<StudioLight>(l => l.Air = Palette.BackLow);

        var ground = new MeshBuilder("Floor");
        ground.Face(new(-60, 0, -60), new(-60, 0, 60), new(60, 0, 60), new(60, 0, -60));
        new SceneObject("Floor").AddComponent<MeshRenderer>(r =>
        {
            r.Mesh = ground.Build("Floor").Mesh;
            r.SharedMaterial = new Material("Floor") { Color = new(0.13f, 0.14f, 0.17f), Smoothness = 0.3f };
            (r.IsStatic, r.CastsShadow) = (true, false);
        });
        CarModels.Build(ShownCar).Transform.LocalEulerAngles = new(0f, 208f, 0f);

        var camera = new SceneObject("Camera") { Tag = "MainCamera" };
        camera.Transform.LocalPosition = new(1.55f, 1.45f, -8f);
        camera.Transform.LookAt(new Vector3(1.55f, 0.9f, 0f));
        camera.AddComponent<Camera>(c => (c.FieldOfView, c.Background, c.BackgroundColor) = (36f, CameraBackground.Color, Palette.BackLow));
    }
}
