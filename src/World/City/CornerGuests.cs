using System.Numerics;

namespace ZarnWorld;

/// <summary>People at the intersections of the center: some have met at a corner and talk, others wait to cross.</summary>
static class CornerGuests
{
    /// <summary>Distance behind the curb at which people wait, in meters.</summary>
    const float WaitingDistance = 0.6f;

    /// <summary>Distance behind the curb at which people talk, in meters.</summary>
    const float TalkingDistance = 0.95f;

    /// <summary>
    /// Distance from the end of a junction to a waiting person, in meters. Leaves room for those who cross, and for traffic lights and
    /// signs.
    /// </summary>
    const float BesideCrossing = 2.5f;

    /// <summary>Distance from the center of a group to each of its members, in meters.</summary>
    const float Radius = 0.45f;

    /// <summary>Distance behind the curb, in meters, that must be free of houses for others to pass a group.</summary>
    const float PassingSpace = 2.8f;

    public static IEnumerable<CityGuest> All(CityPlan plan)
    {
        var net = CityPlan.Streets;
        for (var node = 0; node < net.Nodes.Count; node++)
        {
            if (!net.HasCrossing(node))
                continue;
            var look = node * 5;
            foreach (var (position, heading) in Waiting(net.Junctions[node], node).Concat(Talking(plan, net.Junctions[node], node)))
                if (CityMap.At(position) == District.Center && !plan.IsInTheWay(position) && !plan.HasHouse(position))
                    yield return new(CityLand.On(position, StreetBuilder.CurbHeight), heading, Sits: false, look++ % PlainFigures.Looks)
                    {
                        IsAlone = true,
                    };
        }
    }

    /// <summary>Returns one waiting person at every other street of the junction.</summary>
    static IEnumerable<(Vector2 Place, float Heading)> Waiting(StreetNet.Junction junction, int number)
    {
        foreach (var arm in junction.Arms)
        {
            if (number++ % 2 == 0 || arm.Kind == StreetKind.Lane)
                continue;
            var aside = StreetNet.LeftOf(arm.Along) * (number % 4 == 0 ? 1f : -1f);
            yield return (
                junction.Place + arm.Along * (arm.Cut + BesideCrossing) + aside * (arm.Kind.Half + WaitingDistance),
                HeadingOf(-aside)
            );
        }
    }

    /// <summary>Returns the people who talk at a junction: a group of two or three at each rounded corner where others can pass.</summary>
    static IEnumerable<(Vector2 Place, float Heading)> Talking(CityPlan plan, StreetNet.Junction junction, int number)
    {
        foreach (var border in junction.Borders)
        {
            var corner = border.Curb.Length / 2;
            if (corner < 2)
                continue;
            var (curb, aside) = (border.Curb[corner], Vector2.Normalize(border.AsideAt(corner)));
            if (plan.HasHouse(curb + aside * PassingSpace))
                continue;
            var (people, first) = (number++ % 4 == 0 ? 3 : 2, HeadingOf(aside) + 90f);
            for (var i = 0; i < people; i++)
            {
                var heading = first + i * 360f / people;
                var back = Util.HorizontalVector(heading) * -Radius;
                yield return (curb + aside * TalkingDistance + new Vector2(back.X, back.Z), heading);
            }
        }
    }

    static float HeadingOf(Vector2 direction) => Util.HorizontalAngle(new(direction.X, 0f, direction.Y));
}
