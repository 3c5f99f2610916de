using System.Globalization;
using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>Counts the triangles that a driver sees from random places on the streets, at the lowest and the highest quality.</summary>
static class CityViewsBenchmark
{
    const int UsualViews = 200;

    public static readonly Benchmark Definition = new(
        "city-views",
        "triangles in view on 200 random streets; option: number of streets",
        game => Run(game, UsualViews)
    )
    {
        NeedsWindow = true,
        RunOn = static (game, views) => Run(game, int.Parse(views, CultureInfo.InvariantCulture)),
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
        var eye = Camera.Main!.Transform;
        List<(int Triangles, string Where, JsonArray Heaviest)> seen = [];
        foreach (var (place, at) in CityEyes.Random(7).Take(views))
        {
            eye.Position = place;
            eye.LookAt(at);
            foreach (var cell in GP_Environment.Instance!.lods)
            {
                cell.cam = eye;
                cell.CheckDistanceUpdate();
            }
            for (var frame = 0; frame < 4; frame++)
                game.FrameAndPicture(0.002f);
            seen.Add((game.Drawing.World.TriangleCount, $"{place.X:0} {place.Z:0}", PictureSpeed.Heaviest(game.Drawing.World.ViewOf(0))));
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
