using System.Globalization;
using System.Numerics;
using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>What a driver's eyes see from random places on the streets, at the lowest and the highest quality.</summary>
static class CityViewsBenchmark
{
    const int UsualViews = 200;
    const float EyeHeight = 1.7f;

    public static readonly Benchmark Definition = new("city-views", "triangles from 200 random streets, or as many as named", game =>
        Run(game, UsualViews))
    {
        NeedsWindow = true, RunOn = static (game, views) => Run(game, int.Parse(views, CultureInfo.InvariantCulture)),
    };

    static JsonObject Run(Game game, int views)
    {
        game.Scenes.Load(CityScene.Definition.Name);
        game.Frame(0.02f);
        var figures = new JsonObject();
        foreach (var quality in (int[])[0, 3])
        {
            game.Preferences.SetInt("QUALITY", quality);
            Screen.QualityLevel = quality;
            GP_Environment.Instance!.CheckTutorialDistance();
            figures[quality == 0 ? "lowest" : "highest"] = Look(game, views);
        }
        return figures;
    }

    static JsonObject Look(Game game, int views)
    {
        var (random, net, eye) = (new Random(7), CityPlan.Streets, Camera.Main!.Transform);
        List<(int Triangles, string Where, JsonArray Heaviest)> seen = [];
        for (var i = 0; i < views; i++)
        {
            var street = random.Next(net.Streets.Count);
            var (a, b) = (net.Nodes[net.Streets[street].From], net.Nodes[net.Streets[street].To]);
            if (random.Next(2) == 0) (a, b) = (b, a);
            var place = Vector2.Lerp(a, b, random.NextSingle());
            eye.Position = new(place.X, CityLand.Level(place) + EyeHeight, place.Y);
            eye.LookAt(eye.Position + new Vector3(b.X - a.X, 0f, b.Y - a.Y));
            foreach (var cell in GP_Environment.Instance!.lods)
            {
                cell.cam = eye;
                cell.CheckDistanceUpdate();
            }
            for (var frame = 0; frame < 4; frame++) game.FrameAndPicture(0.002f);
            seen.Add((game.Drawing.World.TriangleCount, $"{place.X:0} {place.Y:0}", PictureSpeed.Heaviest(game.Drawing.World.ViewOf(0))));
        }
        seen.Sort(static (one, other) => one.Triangles.CompareTo(other.Triangles));
        return new()
        {
            ["median"] = seen[views / 2].Triangles,
            ["95 of 100"] = seen[views * 95 / 100].Triangles,
            ["most"] = seen[^1].Triangles,
            ["mostAt"] = seen[^1].Where,
            ["heaviest"] = seen[views * 95 / 100].Heaviest,
        };
    }
}
