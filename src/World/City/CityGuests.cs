using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// People who stay in one place, by cell: at café tables, market stalls, shop windows, and factory gates, in squares, and at intersections.
/// </summary>
public static class CityGuests
{
    /// <summary>Chairs out of ten that are taken during the day.</summary>
    const int TakenByDay = 4;

    /// <summary>Chairs out of ten that are taken in the evening.</summary>
    const int TakenInEvenings = 8;

    const int InGroup = 5;

    /// <summary>In meters.</summary>
    public const float ChairHeight = StreetFurniture.ChairHeight;

    /// <summary>Minimum distance between two people, in meters.</summary>
    const float MinDistance = 0.5f;

    /// <summary>Distance, in meters, within which people should wear different clothes.</summary>
    const float SimilarClothesDistance = 45f;

    static readonly Lazy<Dictionary<(int, int), CityGuest[]>> city = new(PlaceGuests);

    public static ReadOnlySpan<CityGuest> In(int column, int row) => city.Value.GetValueOrDefault((column, row));

    /// <summary>Leaves out anybody who would be too close to somebody else, or who would stand inside an object such as a table.</summary>
    static Dictionary<(int, int), CityGuest[]> PlaceGuests()
    {
        var plan = CityPlan.Get();
        var atCorners = CornerGuests.All(plan).ToLookup(static guest => CityCell.At(guest.Feet));
        List<CityGuest> all = [];
        return plan.Cells.ToDictionary(
            static cell => (cell.Column, cell.Row),
            cell =>
            {
                var first = all.Count;
                foreach (var guest in cell.Things.SelectMany(GuestsOf).Concat(atCorners[(cell.Column, cell.Row)]))
                    if (
                        all.TrueForAll(other => Vector3.Distance(other.Feet, guest.Feet) > MinDistance)
                        && (guest.Sits || !cell.Things.Exists(thing => thing.Covers(new(guest.Feet.X, guest.Feet.Z))))
                    )
                        all.Add(Dress(guest, all));
                return all[first..].ToArray();
            }
        );
    }

    /// <summary>
    /// Changes a guest's clothes if somebody nearby wears the same or similar ones. Chooses the clothes whose nearest wearer is farthest
    /// away.
    /// </summary>
    static CityGuest Dress(in CityGuest guest, List<CityGuest> all)
    {
        if (guest.Look >= PlainFigures.Looks)
            return guest;
        Span<float> nearest = stackalloc float[PlainFigures.Looks + PlainFigures.Workers];
        nearest.Fill(SimilarClothesDistance);
        foreach (var other in all)
        {
            var away = Vector3.Distance(other.Feet, guest.Feet);
            nearest[other.Look] = MathF.Min(nearest[other.Look], away);
            if (other.Look >= PlainFigures.Looks)
                continue;
            // The same shirt with different pants counts as similar.
            ref var alike = ref nearest[(other.Look + PlainFigures.Looks / 2) % PlainFigures.Looks];
            alike = MathF.Min(alike, away * 3f);
        }
        var look = guest.Look;
        for (var i = 0; i < PlainFigures.Looks; i++)
            if (nearest[i] > nearest[look])
                look = i;
        return guest with { Look = look };
    }

    static IEnumerable<CityGuest> GuestsOf(CityThing thing)
    {
        if (StreetFurniture.Cafes.Contains(thing.Model))
            return CafeGuests(thing);
        if (MarketStalls.All.Contains(thing.Model))
            return StallGuests(thing);
        if (Crowd.Groups.Contains(thing.Model))
            return GroupGuests(thing);
        if (thing.Model == Depot.Dock || Buildings.Warehouses.Contains(thing.Model) || Factories.Halls.Contains(thing.Model))
            return Workers(thing);
        if (Buildings.CityShops.Contains(thing.Model))
            return WindowShoppers(thing);
        return [];
    }

    static IEnumerable<CityGuest> CafeGuests(CityThing café)
    {
        var number = NumberOf(café);
        for (var chair = 0; chair < StreetFurniture.Chairs.Length; chair++)
        {
            // 7 and 10 have no common divisor, so neighboring chairs differ.
            var chance = (number + chair * 7) % 10;
            if (chance >= TakenInEvenings)
                continue;
            var at = StreetFurniture.Chairs[chair];
            var feet = at with { Z = at.Z - MathF.Sign(at.Z) * SittingMotion.HipsBehind };
            yield return new(On(café, feet), café.Heading + (at.Z > 0f ? 180f : 0f), Sits: true, (number + chair * 5) % PlainFigures.Looks)
            {
                OnlyInEvenings = chance >= TakenByDay,
            };
        }
    }

    static IEnumerable<CityGuest> StallGuests(CityThing stall)
    {
        var number = NumberOf(stall);
        yield return new(On(stall, MarketStalls.SellerPosition), stall.Heading + 180f, Sits: false, number % PlainFigures.Looks);
        if (number % 3 == 0)
            yield break;
        yield return new(On(stall, MarketStalls.CustomerPosition), stall.Heading, Sits: false, (number + 5) % PlainFigures.Looks);
    }

    /// <summary>At the gates of most halls, one worker waits for a truck, or two talk to each other.</summary>
    static IEnumerable<CityGuest> Workers(CityThing hall)
    {
        const float beforeWall = 2.4f;
        const float halfApart = 0.6f;
        var number = NumberOf(hall);
        if (number % 4 == 0)
            yield break;
        var position = new Vector3(number % 7 - 3f, 0f, hall.Model.Solid!.Value.Min.Z - beforeWall);
        if (number % 4 == 1)
        {
            yield return new(On(hall, position), hall.Heading + 150f + number % 60, Sits: false, WorkerOf(number)) { IsAlone = true };
            yield break;
        }
        foreach (var side in (float[])[-1f, 1f])
            yield return new(
                On(hall, position + new Vector3(side * halfApart, 0f, 0f)),
                hall.Heading - side * 90f,
                Sits: false,
                WorkerOf(number + (int)side)
            )
            {
                IsAlone = true,
            };
    }

    /// <summary>Up to two people look into a shop's window.</summary>
    static IEnumerable<CityGuest> WindowShoppers(CityThing shop)
    {
        const float beforeWindow = 1.1f;
        const float apart = 0.7f;
        var number = NumberOf(shop);
        var position = new Vector3(number % 5 - 2.3f, 0f, shop.Model.Solid!.Value.Min.Z - beforeWindow);
        for (var i = 0; i < number % 3; i++)
        {
            var feet = On(shop, position + new Vector3(i * apart, 0f, i * 0.1f));
            yield return new(
                CityLand.On(new(feet.X, feet.Z), StreetBuilder.CurbHeight),
                shop.Heading + 25f - i * 50f,
                Sits: false,
                (number + i * 5) % PlainFigures.Looks
            )
            {
                IsAlone = true,
            };
        }
    }

    static int WorkerOf(int number) => PlainFigures.Looks + number % PlainFigures.Workers;

    /// <summary>People in a group talk to each other, in a ring that is open at the front.</summary>
    static IEnumerable<CityGuest> GroupGuests(CityThing group)
    {
        const float radius = 0.95f;
        const float open = 80f;
        var number = NumberOf(group);
        for (var i = 0; i < InGroup; i++)
        {
            var angle = open / 2f + i * (360f - open) / (InGroup - 1) + number % 5 * 4f;
            var at = Util.HorizontalVector(angle + 180f) * (radius + (number + i * 3) % 4 * 0.09f);
            yield return new(On(group, at), group.Heading + angle, Sits: false, (number + i * 5) % PlainFigures.Looks);
        }
    }

    static Vector3 On(CityThing thing, Vector3 position) => thing.Foot + Vector3.Transform(position * thing.Scale, thing.Rotation);

    /// <summary>Returns a number that's always the same for the same place, so that the place always has the same people.</summary>
    static int NumberOf(CityThing thing) => (int)MathF.Abs(thing.Foot.X * 3.1f + thing.Foot.Z * 1.7f);
}
