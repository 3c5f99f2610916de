using System.Numerics;
using ZarnWorld;

namespace WorldTests;

public class SkylineTests
{
    /// <summary>The plain boxes are always there, even up close, so the house's own walls must cover them completely.</summary>
    [Fact]
    public void Each_house_hides_the_plain_boxes_that_stand_for_it_from_afar()
    {
        var faults = new List<string>();
        SceneryModel[] houses =
        [
            .. Villas.All,
            .. Skyscrapers.All,
            .. Mills.Halls,
            Mills.Office,
            Mills.Chimney,
            Mills.Silos,
            .. Slabs.All,
            .. Hotels.All,
            .. TownHouses.All,
            .. TownHouses.Corners,
            .. Buildings.Houses,
            .. Buildings.Shops,
            .. Buildings.CityShops,
            .. Buildings.Towers,
            .. Buildings.Warehouses,
            .. Harbour.Stacks,
            Depot.Dock,
        ];
        foreach (var house in houses)
        foreach (var body in house.Bodies ?? [house.Solid!.Value])
        {
            var (half, seen) = (body.Extents - new Vector3(CitySkyline.Inset, 0f, CitySkyline.Inset), 0);
            foreach (
                var (way, along) in ((Vector3, Vector3)[])
                    [
                        (Vector3.UnitX, Vector3.UnitZ),
                        (-Vector3.UnitX, Vector3.UnitZ),
                        (Vector3.UnitZ, Vector3.UnitX),
                        (-Vector3.UnitZ, Vector3.UnitX),
                    ]
            )
                for (var aside = -0.9f; aside < 1f; aside += 0.36f)
                for (var up = 0.12f; up < 1f; up += 0.17f)
                {
                    var height = up * (body.Max.Y - CitySkyline.Inset);
                    var from = body.Centre with { Y = height } + half * (way + along * aside) with { Y = 0f };
                    if (!Meets(house.Mesh, from, way))
                        seen++;
                }
            if (seen > 0)
                faults.Add($"{house.Name}, {body.Size}: {seen} of 144 points");
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    static bool Meets(Mesh mesh, Vector3 from, Vector3 way)
    {
        foreach (var corners in mesh.Submeshes)
            for (var i = 0; i < corners.Length; i += 3)
            {
                var (a, b, c) = (mesh.Vertices[corners[i]], mesh.Vertices[corners[i + 1]], mesh.Vertices[corners[i + 2]]);
                var (ab, ac) = (b - a, c - a);
                var p = Vector3.Cross(way, ac);
                var area = Vector3.Dot(ab, p);
                if (MathF.Abs(area) < 1e-6f)
                    continue;
                var q = Vector3.Cross(from - a, ab);
                var (u, v, distance) = (Vector3.Dot(from - a, p) / area, Vector3.Dot(way, q) / area, Vector3.Dot(ac, q) / area);
                if (u >= -1e-4f && v >= -1e-4f && u + v <= 1.0001f && distance > 0f)
                    return true;
            }
        return false;
    }
}
