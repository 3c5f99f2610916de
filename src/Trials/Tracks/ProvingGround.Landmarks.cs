/*
 * Dresses the proving ground with buildings, trees, crowds, and advertisements, and names the
 * plots of land they stand on. PlaceLandmarks first lines the bends, then calls one method per
 * section of the lap, in driving order. Places along the road are distances on Line, so they shift
 * when the lap's points change, while the rest are fixed coordinates that don't. The terrain must
 * exist before, because many heights are read from it.
 */
using System.Numerics;

namespace ZarnTrials;

public static partial class ProvingGround
{
    static readonly Bounds Stands = new(new(-32f, 0f, -65f), new(40f, 0f, 150f));
    static readonly Bounds Paddock = new(new(48f, 0f, -45f), new(56f, 0f, 80f));
    static readonly Bounds Village = new(new(492f, 4.2f, -112f), new(150f, 0f, 84f));
    static readonly Bounds Camp = new(new(385f, 4f, 52f), new(70f, 0f, 60f));
    static readonly Bounds Yards = new(new(405f, 1f, -215f), new(70f, 0f, 80f));
    static readonly Bounds Suburb = new(new(225f, 0f, -452f), new(240f, 0f, 70f));
    static readonly Bounds Keep = new(new(258f, 6f, -30f), new(46f, 0f, 46f));
    /// <summary>
    /// A property, not a field, so the bounds are read when asked for, after all static fields of
    /// the class have been set. The terrain and the scattered plants both receive these plots, so a
    /// landmark on new ground needs an entry here.
    /// </summary>
    static Bounds[] Plots => [Stands, Paddock, Village, Camp, Yards, Suburb, Keep];

    /// <summary>Gives each bend its own landmarks, so that players recognize it at a glance.</summary>
    static void PlaceLandmarks(Terrain terrain, Transform parent)
    {
        // Advertisements and spectators outside each bend, behind the tire barriers.
        foreach (
            var (from, to, side) in ((float, float, float)[])
                [(385f, 465f, -1f), (700f, 780f, 1f), (860f, 920f, -1f), (1085f, 1145f, -1f), (1400f, 1470f, 1f), (2200f, 2290f, -1f)]
        )
        {
            RoadFurniture.Advertise(Line, terrain, parent, from, to, side, fromEdge: 14f);
            // Spectators stand 3 m behind the advertisements and stop 10 m short of both ends:
            // boards from 385 to 465 m get a crowd from 395 to 455 m.
            Crowd.Line(Line, terrain, parent, from + 10f, to - 10f, side, fromEdge: 17f);
        }
        Spans.Over(Line, Spans.Boards[0], parent, 372f);
        StartStraight(parent);
        Climb(terrain, parent);
        Hairpin(terrain, parent);
        Slalom(terrain, parent);
        BankedCurve(terrain, parent);
    }

    static void StartStraight(Transform parent)
    {
        for (var i = 0; i < 2; i++)
            Raceway.PlaceStand(parent, new(-19f, 0f, -95f + i * 52f), -90f);
        for (var i = 0; i < 7; i++)
            Raceway.Flags[i % 5].Place(parent, new(-14f, 0f, -120f + i * 18f), 20f);
        Raceway.Pits(garages: 8).Place(parent, new(34f, 0f, -45f), 90f);
        // Two columns, at x = 54 and 63, that alternate while z advances 9 m per tent.
        for (var i = 0; i < 6; i++)
            Raceway.Tents[i % 5].Place(parent, new(54f + i % 2 * 9f, 0f, -72f + i * 9f));
        Raceway.Tower.Place(parent, new(36f, 0f, -12f), 90f);
    }

    /// <summary>A dark wood along the climb, and a church on the crest.</summary>
    static void Climb(Terrain terrain, Transform parent)
    {
        const float deep = 34f;
        // The fixed seed gives the same wood on every run. Any change to the number or order of
        // draws moves all trees after it.
        var random = new Random(4);
        // 63 steps with a tree on both sides make at most 126 trees.
        for (var distance = 470f; distance < 690f; distance += 3.5f)
            foreach (var side in (float[])[-1f, 1f])
            {
                var at = Line.AtDistance(distance);
                // Measured from the center line: on a road 12 m wide, trees stand 18 to 52 m from
                // it.
                var position = at.At(side * (at.Width / 2f + 12f + random.NextSingle() * deep));
                // A spot well clear of its own stretch can still land near another one where the
                // road bends. The depth has been drawn by now, but a skipped tree draws no model,
                // angle, or size.
                if (terrain.DistanceToRoad(position.X, position.Z) < 11f)
                    continue;
                Trees
                    .Conifers[random.Next(4)]
                    .Place(parent, OnGround(terrain, position.X, position.Z), random.Next(360), 0.95f + random.NextSingle() * 0.5f);
            }
        HistoricBuildings.Church.Place(parent, OnGround(terrain, 462f, 268f), 210f);
    }

    static void Hairpin(Terrain terrain, Transform parent)
    {
        var random = new Random(8);
        for (var i = 0; i < 7; i++)
        {
            // Seven plots of houses, at x = 430 to 550. Heights come from the village's center,
            // not the terrain, so the land there must be level at 4.2 m.
            var x = Village.Center.X - 62f + i * 20f;
            // The second row's index is 2 ahead, so the two buildings of a step never share an
            // index. Angles vary from 168° to 191°, because the upper limit of Next is exclusive.
            Buildings.Houses[i % 4].Place(parent, new(x, Village.Center.Y, Village.Center.Z + 24f), 180f + random.Next(-12, 12));
            (i % 3 == 1 ? Buildings.Shops : Buildings.Houses)[(i + 2) % 4]
                .Place(parent, new(x + 8f, Village.Center.Y, Village.Center.Z - 12f), 180f + random.Next(-12, 12));
            Trees.Broadleaves[i % 4].Place(parent, new(x + 10f, Village.Center.Y, Village.Center.Z + 30f), i * 70f, 0.7f);
        }
        Boundaries.Hedge(parent, terrain, new(426f, -74f), new(558f, -74f));
        Spans.Over(Line, Spans.Boards[1], parent, 965f);
    }

    /// <summary>Tents and parked cars in the middle, a castle on the inside, then a yard with warehouses and a crane.</summary>
    static void Slalom(Terrain terrain, Transform parent)
    {
        for (var i = 0; i < 15; i++)
        {
            // Five columns and three rows; i / 5 must stay an integer division to give the row.
            // For i = 7, column 2 and row 1 give x = 385 and z = 50.
            var position = Camp.Center + new Vector3(-24f + i % 5 * 12f, 0f, -18f + i / 5 * 16f);
            if (terrain.DistanceToRoad(position.X, position.Z) < 14f)
                continue;
            (i % 3 == 2 ? ParkedCars.Models[i % 8] : Raceway.Tents[i % 5]).Place(parent, position, i * 50f);
        }
        Funfair.Balloons[0].Place(parent, new(392f, 48f, 60f), 30f);
        // The height is the terrain's at this spot, not the 6 m of the plot's center.
        HistoricBuildings.Castle.Place(parent, OnGround(terrain, Keep.Center.X, Keep.Center.Z), 70f);
        for (var i = 0; i < 2; i++)
            Buildings.Warehouses[i].Place(parent, Yards.Center + new Vector3(6f, 0f, -22f + i * 34f), -90f);
        QuarryProps.Crane.Place(parent, Yards.Center + new Vector3(-24f, 0f, 26f), 200f);
    }

    /// <summary>A suburb's towers above the wall, then advertisements and flags, and a Ferris wheel inside the last bend.</summary>
    static void BankedCurve(Terrain terrain, Transform parent)
    {
        // Each of four models appears twice, from x = 120 to 330. Odd ones stand 22 m further back
        // and are turned by 90°, which breaks up the row.
        for (var i = 0; i < 8; i++)
            Buildings.Towers[i % 4].Place(parent, Suburb.Center + new Vector3(-105f + i * 30f, 0f, i % 2 * -22f), i % 2 * 90f);
        Spans.Over(Line, Spans.Boards[3], parent, 1760f);
        RoadFurniture.Advertise(Line, terrain, parent, 1990f, 2190f, -1f, fromEdge: 9f);
        for (var i = 0; i < 8; i++)
        {
            // Negative offsets lie to the left of the road. Flags stand 12 m from its edge, 3 m
            // behind the advertisements above.
            var at = Line.AtDistance(2000f + i * 24f).At(-Line.AtDistance(2000f + i * 24f).Width / 2f - 12f);
            Raceway.Flags[i % 5].Place(parent, OnGround(terrain, at.X, at.Z), 20f);
        }
        Funfair.PlaceBigWheel(parent, OnGround(terrain, -62f, -322f), 60f);
    }

    static Vector3 OnGround(Terrain terrain, float x, float z) => new(x, terrain.HeightAt(x, z), z);
}
