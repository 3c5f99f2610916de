/*
 * Assembles the station from boxes in one MeshBuilder, where Slot chooses the material for the
 * boxes that follow. The finished model is placed once at the origin, so the box positions are
 * also scene positions. The lamp boxes are only geometry; the spotlights are separate objects that
 * repeat their x and z and must be moved with them.
 */
using System.Numerics;

namespace ZarnTrials;

static partial class DrawingScene
{
    /// <summary>A roof on four posts with lamps under it, and a shop behind it, to show spotlights, emission and shadows.</summary>
    static void BuildStation()
    {
        var station = new MeshBuilder("Paint") { Color = new(0.86f, 0.87f, 0.88f) };
        foreach (var (x, z) in ((float, float)[])[(-9.6f, 1.8f), (-1.4f, 1.8f), (-9.6f, 7.4f), (-1.4f, 7.4f)])
            station.Box(new(x, 1.7f, z), new(0.24f, 3.4f, 0.24f));
        // The underside is at 3.62 - 0.225 = 3.395 m, just below the tops of the posts at 3.4 m,
        // so no gap shows.
        station.Box(new(-5.5f, 3.62f, 4.6f), new(10f, 0.45f, 7.6f));
        station.Color = new(0.95f, 0.35f, 0.08f);
        // Reaches 8 cm out from the roof's front edge at z = 0.8 and 2 cm past each end, which
        // keeps its faces from coinciding with the roof's.
        station.Box(new(-5.5f, 3.6f, 0.77f), new(10.04f, 0.16f, 0.1f));
        station.Slot("Bricks").Color = new(0.8f, 0.62f, 0.5f);
        station.Box(new(-5.5f, 1.7f, 10.6f), new(12f, 3.4f, 4f));
        station.Slot("Windows").Color = Color.White;
        // The panes stand 5 cm out from the shop's front at z = 8.6; flush with it, they would
        // flicker.
        for (var i = 0; i < 4; i++)
            station.Box(new(-9.4f + i * 2.6f, 1.6f, 8.58f), new(2f, 1.7f, 0.06f));
        station.Slot("Lamp");
        for (var i = 0; i < 3; i++)
            station.Box(new(-8.3f + i * 2.8f, 3.38f, 4.2f), new(0.9f, 0.06f, 0.3f));
        SceneryModel.From("Station", station).Place(null, default);

        for (var i = 0; i < 3; i++)
        {
            var lamp = new SceneObject("Lamp");
            // The lamp box ends at 3.35 m, so the light starts 5 cm below it and isn't blocked by
            // it. The pitch of 90 degrees points it straight down.
            lamp.Transform.SetPositionAndRotation(new(-8.3f + i * 2.8f, 3.3f, 4.2f), Rotations.FromEuler(90f, 0f, 0f));
            lamp.AddComponent<Light>(l =>
            {
                l.Kind = LightKind.Spot;
                l.Color = new(1f, 0.9f, 0.72f);
                l.Intensity = 3.2f;
                l.Range = 9f;
                l.SpotAngle = 110f;
            });
        }

        for (var i = 0; i < 7; i++)
            RoadsideProps.Cone.Place(null, new(2.4f + i * 0.9f, 0f, 1.6f + i * 0.35f));
    }
}
