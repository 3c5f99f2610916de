using System.Numerics;

namespace ZarnWorld;

/// <summary>Who stands at the crossings of the centre: some have met at a corner and talk, others wait to go over.</summary>
static class CornerGuests
{
    /// <summary>Metres behind the kerb.</summary>
    const float Waits = 0.6f,
        Talks = 0.95f;

    /// <summary>Metres from where a junction ends: beside those who go over, and before lights and signs.</summary>
    const float BesideCrossing = 2.5f;

    /// <summary>From the middle of a group to each of it, metres.</summary>
    const float Radius = 0.45f;

    /// <summary>Metres behind the kerb without a house, so that people still get by.</summary>
    const float Room = 2.8f;

    public static IEnumerable<CityGuest> All(CityPlan plan)
    {
        var net = CityPlan.Streets;
        for (var node = 0; node < net.Nodes.Count; node++)
        {
            if (!net.HasCrossing(node))
                continue;
            var who = node * 5;
            foreach (var (place, heading) in Waiting(net.Junctions[node], node).Concat(Talking(plan, net.Junctions[node], node)))
                if (CityMap.At(place) == District.Centre && !plan.IsInTheWay(place) && !plan.HasHouse(place))
                    yield return new(CityLand.On(place, StreetBuilder.KerbHeight), heading, Sits: false, who++ % PlainFigures.Looks)
                    {
                        IsAlone = true,
                    };
        }
    }

    /// <summary>One at every other street.</summary>
    static IEnumerable<(Vector2 Place, float Heading)> Waiting(StreetNet.Junction junction, int number)
    {
        foreach (var arm in junction.Arms)
        {
            if (number++ % 2 == 0 || arm.Kind == StreetKind.Lane)
                continue;
            var aside = StreetNet.LeftOf(arm.Along) * (number % 4 == 0 ? 1f : -1f);
            yield return (junction.Place + arm.Along * (arm.Cut + BesideCrossing) + aside * (arm.Kind.Half + Waits), HeadingOf(-aside));
        }
    }

    /// <summary>Two at each round corner, at one of them three.</summary>
    static IEnumerable<(Vector2 Place, float Heading)> Talking(CityPlan plan, StreetNet.Junction junction, int number)
    {
        foreach (var border in junction.Borders)
        {
            var corner = border.Kerb.Length / 2;
            if (corner < 2)
                continue;
            var (kerb, aside) = (border.Kerb[corner], Vector2.Normalize(border.AsideAt(corner)));
            if (plan.HasHouse(kerb + aside * Room))
                continue;
            var (people, first) = (number++ % 4 == 0 ? 3 : 2, HeadingOf(aside) + 90f);
            for (var i = 0; i < people; i++)
            {
                var heading = first + i * 360f / people;
                var back = Util.HorizontalVector(heading) * -Radius;
                yield return (kerb + aside * Talks + new Vector2(back.X, back.Z), heading);
            }
        }
    }

    static float HeadingOf(Vector2 way) => Util.HorizontalAngle(new(way.X, 0f, way.Y));
}
