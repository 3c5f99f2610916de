using System.Numerics;

namespace ZarnWorld;

/// <summary>Lamps, trees, parked cars and all the small things along the pavements.</summary>
static class StreetSides
{
    const float LampsApart = 34f, FromCorner = 7f, CarLength = 6.2f;

    public static void Dress(CityPlan plan)
    {
        Regulate(plan);
        foreach (var (edge, number) in CityPlan.Streets.Edges.Select(static (edge, number) => (edge, number)))
        {
            var kind = CityPlan.Streets.Streets[edge.Street].Kind;
            var district = CityMap.At((edge.From + edge.To) / 2f - edge.Towards * 14f);
            var dressing = district is { } known ? DistrictStyle.Of(known).Dressing : StreetDressing.Plain;
            var chance = new Random(number * 31 + 5);
            Light(plan, edge, kind);
            Drain(plan, edge, kind);
            Serve(plan, edge, kind, number);
            if (kind == StreetKind.Lane)
            {
                if (edge.Side > 0) Hang(plan, edge, number);
                continue;
            }
            if (dressing.Trees is { } trees)
                for (var at = FromCorner + dressing.TreesApart / 2f; at < edge.Length - FromCorner; at += dressing.TreesApart)
                    plan.Put(trees[chance.Next(trees.Count)], AtKerb(edge, at, kind, 0.9f), chance.Next(360),
                        dressing.TreeScale * (0.9f + 0.2f * chance.NextSingle()), StreetBuilder.KerbHeight);
            if (dressing.Things.Count > 0)
                for (var at = FromCorner + 4f + chance.Next(14); at < edge.Length - FromCorner; at += 13f + chance.Next(16))
                {
                    var thing = dressing.Things[chance.Next(dressing.Things.Count)];
                    plan.Put(thing, edge.From + edge.Along * at + edge.Towards * 0.75f, Facing(edge.Towards), up: StreetBuilder.KerbHeight);
                }
            Park(plan, edge, kind, dressing.Parked, chance, HasStop(edge, kind, number));
        }
    }

    /// <summary>Lights where avenues cross, signs elsewhere, before the line at which one stops.</summary>
    static void Regulate(CityPlan plan)
    {
        const float beforeLine = 4.4f;
        var net = CityPlan.Streets;
        for (var node = 0; node < net.Nodes.Count; node++)
        {
            if (!net.HasCrossing(node)) continue;
            var junction = net.Junctions[node];
            var hasLights = junction.Arms.Count(static arm => arm.Kind == StreetKind.Avenue) > 1;
            foreach (var arm in junction.Arms)
            {
                if (arm.Kind == StreetKind.Lane || !hasLights && arm.Kind == StreetKind.Avenue) continue;
                // On the right of who comes, which is the left of the way out.
                var place = junction.Place + arm.Along * (arm.Cut + beforeLine) + StreetNet.LeftOf(arm.Along) * (arm.Kind.Half + 0.5f);
                plan.Put(hasLights ? StreetFurniture.TrafficLight : StreetFurniture.StopSign, place, Facing(arm.Along),
                    up: StreetBuilder.KerbHeight);
            }
        }
    }

    static bool HasStop(StreetNet.Edge edge, StreetKind kind, int number) => kind == StreetKind.Avenue && number % 3 == 0 && edge.Length >= 60f;

    /// <summary>Shelters along the avenues, with people who wait.</summary>
    static void Serve(CityPlan plan, StreetNet.Edge edge, StreetKind kind, int number)
    {
        if (!HasStop(edge, kind, number)) return;
        var middle = edge.Length * 0.5f;
        plan.Put(StreetFurniture.BusStop, AtKerb(edge, middle, kind, 2.6f), Facing(edge.Towards), up: StreetBuilder.KerbHeight);
        plan.Put(Crowd.Groups[number % Crowd.Groups.Length], AtKerb(edge, middle + 7f, kind, 2f), Facing(edge.Towards),
            up: StreetBuilder.KerbHeight);
    }

    /// <summary>Garlands over a lane, wherever a house holds each of their ends.</summary>
    static void Hang(CityPlan plan, StreetNet.Edge edge, int number)
    {
        const float apart = 17f, intoHouse = 1.6f;
        for (var at = apart / 2f; at < edge.Length; at += apart, number++)
        {
            var middle = edge.From + edge.Along * at + edge.Towards * StreetKind.Lane.ToFronts;
            var toWall = edge.Towards * (StreetKind.Lane.ToFronts + intoHouse);
            if (plan.IsFree(middle + toWall, 0.5f) || plan.IsFree(middle - toWall, 0.5f)) continue;
            plan.Put(Garlands.All[number % Garlands.All.Count], middle, Facing(edge.Along));
        }
    }

    static void Drain(CityPlan plan, StreetNet.Edge edge, StreetKind kind)
    {
        for (var at = 11f; at < edge.Length; at += 31f) plan.Put(StreetFurniture.Drain, AtKerb(edge, at, kind, -0.3f),
            Facing(edge.Towards));
    }

    static float Facing(Vector2 way) => MathF.Atan2(-way.X, -way.Y) * 180f / MathF.PI;

    /// <param name="back">Metres from the kerb onto the pavement.</param>
    static Vector2 AtKerb(StreetNet.Edge edge, float at, StreetKind kind, float back) =>
        edge.From + edge.Along * at + edge.Towards * (kind.Pavement - back);

    static void Light(CityPlan plan, StreetNet.Edge edge, StreetKind kind)
    {
        // On both sides in turn.
        var first = edge.Side > 0 ? LampsApart / 4f : LampsApart * 0.75f;
        for (var at = first; at < edge.Length; at += LampsApart)
            plan.Put(StreetThings.Lamp, AtKerb(edge, at, kind, 0.5f), Facing(edge.Towards) + 90f, up: StreetBuilder.KerbHeight);
    }

    static void Park(CityPlan plan, StreetNet.Edge edge, StreetKind kind, float share, Random chance, bool hasStop)
    {
        const float busLength = 13f;

        for (var at = FromCorner + 5f; at < edge.Length - FromCorner - 5f; at += CarLength)
        {
            if (chance.NextSingle() > share || hasStop && MathF.Abs(at - edge.Length / 2f) < busLength) continue;
            var place = edge.From + edge.Along * at + edge.Towards * (kind.Pavement + 1.15f);
            if (CityStarts.KeepsFree(place)) continue;
            var heading = MathF.Atan2(edge.Along.X, edge.Along.Y) * 180f / MathF.PI;
            // As one drives there: on the right.
            plan.Put(ParkedCars.Models[chance.Next(ParkedCars.Models.Length)], place, heading, up: 0.02f, isParked: true);
        }
    }
}
