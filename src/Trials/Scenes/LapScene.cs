using System.Numerics;

namespace ZarnTrials;

/// <summary>
/// The proving ground from a driver's point of view, just before each bend. Keys 1 to 9 choose the view, and Space shows the next one.
/// </summary>
static class LapScene
{
    /// <summary>Distance of each viewpoint along the lap, in meters.</summary>
    static readonly float[] Views = [90f, 330f, 560f, 720f, 930f, 1210f, 1560f, 1800f, 2080f];

    public static readonly SceneDefinition Definition = new("lap", Build);

    static void Build()
    {
        TimeOfDay.Noon.Apply(new SceneObject("Sun").AddComponent<Light>());
        ProvingGround.Build();
        var camera = new SceneObject("Camera") { Tag = "MainCamera" };
        camera.AddComponent<Camera>();
        camera.AddComponent<PhotoCamera>(c =>
            c.Places = [
                .. Views.Select(static distance =>
                {
                    var (here, ahead) = (ProvingGround.Line.AtDistance(distance), ProvingGround.Line.AtDistance(distance + 45f));
                    return (here.At(1.5f, 2.3f), ahead.At(0f, 2f), 60f);
                }),
            ]
        );
    }
}
