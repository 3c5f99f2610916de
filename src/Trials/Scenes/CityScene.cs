using System.Numerics;

namespace ZarnTrials;

/// <summary>The open city from its best places: the space bar goes on, 1 to 4 change the hour.</summary>
static class CityScene
{
    public static readonly SceneDefinition Definition = new("city", Build);

    static void Build()
    {
        var root = new SceneObject("City").Transform;
        CityGround.Scenery.Build(root);
        foreach (var cell in CityPlan.Get().Cells)
            foreach (var thing in cell.Things) thing.Model.Place(root, thing.Foot, thing.Heading, thing.Scale);
        var sun = new SceneObject("Sun").AddComponent<Light>();
        TimeOfDay.Noon.Apply(sun);
        sun.SceneObject.AddComponent<HourKeys>(h => h.Sun = sun);
        var camera = new SceneObject("Camera") { Tag = "MainCamera" };
        camera.AddComponent<Camera>(c => (c.FieldOfView, c.Far) = (60f, 4000f));
        camera.AddComponent<PhotoCamera>(c => c.Places = [
            (new(0f, 1500f, -1900f), new(0f, 0f, -100f), 60f),
            (new(-100f, 250f, -1300f), new(0f, 0f, -300f), 60f),
            .. CityPlan.Streets.Edges.Index().Where(static e => e.Index % 61 == 5).Select(static e =>
            {
                var from = e.Item.From + e.Item.Towards * 4f;
                var to = e.Item.To + e.Item.Towards * 4f;
                return (On(from, 1.8f), On(to, 2.5f), 60f);
            })]);
        var world = Game.Current.Drawing.World;
        Game.Current.Figures.Offer("triangles", camera, () => world.TriangleCount);

        static Vector3 On(Vector2 place, float up) => new(place.X, CityLand.Level(place) + up, place.Y);
    }
}
