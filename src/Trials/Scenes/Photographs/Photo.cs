using System.Numerics;

namespace ZarnTrials;

/// <summary>One picture: where, when, which cars, and from where one looks.</summary>
sealed record Photo(string Name, Place? Place, TimeOfDay Hour)
{
    public IReadOnlyList<(string Id, Vector3 Position, Quaternion Rotation)> Cars { get; init; } = [];
    public IReadOnlyList<PhotoPerson> People { get; init; } = [];

    /// <summary>Its bay glows; none on a road.</summary>
    public ParkDesign? Level { get; init; }
    public Vector3 Eye { get; init; }
    public Vector3 Target { get; init; }
    public float FieldOfView { get; init; } = 38f;

    /// <summary>Pictures of the same ground follow each other without building it anew.</summary>
    public object Ground => Place ?? Site ?? Rooms ?? (IsInCity ? Eye : (object)nameof(GarageHall));

    /// <summary>With all houses around.</summary>
    public bool IsInCity { get; init; }

    /// <summary>All that stands around it belongs to the picture.</summary>
    public CitySite? Site { get; init; }

    /// <summary>Puts what else belongs there into the world.</summary>
    public Action<Transform>? Extras { get; init; }

    /// <summary>Inside a building.</summary>
    public Action<Transform>? Rooms { get; init; }

    public void BuildGround(Transform root)
    {
        if (Rooms is not null)
            Rooms(root);
        else if (IsInCity)
        {
            const float around = 420f;
            var middle = Site?.Ground ?? Eye;
            CityGround.Scenery.Build(root);
            foreach (
                var (site, walls) in ((CitySite, OuterWalls)[])
                    [(CitySite.PoliceOffice, PoliceStation.Outside), (CitySite.Bank, Bank.Outside)]
            )
            {
                var building = new SceneObject(site.Name, root).Transform;
                building.SetPositionAndRotation(site.Ground, Rotations.FromEuler(0f, site.Heading, 0f));
                walls.Build(building);
            }
            foreach (
                var thing in CityPlan
                    .Get()
                    .Cells.Where(cell => Vector3.Distance(cell.Middle, middle) < around)
                    .SelectMany(static cell => cell.Things)
            )
                thing.Model.Place(root, thing.Foot, thing.Heading, thing.Scale);
        }
        else if (Place is not null)
            Place.Build(root);
        else
            GarageHall.Build(root);
    }

    /// <summary>Cars on a road, seen from a point before (or behind) the first of them.</summary>
    /// <param name="at">Metres along the place's round.</param>
    /// <param name="cars">Each with its metres behind the first and to the right of the middle.</param>
    /// <param name="eye">To the right, up and ahead of the first car, metres.</param>
    public static Photo OnRoad(
        string name,
        Place place,
        TimeOfDay hour,
        float at,
        Vector3 eye,
        float fieldOfView,
        params ReadOnlySpan<(string Id, float Behind, float Aside)> cars
    )
    {
        var line = place.RoundLine!;
        var first = line.AtDistance(at % line.Length);
        var placed = new List<(string, Vector3, Quaternion)>();
        foreach (var (id, behind, aside) in cars)
        {
            var road = line.AtDistance((at - behind + line.Length) % line.Length);
            placed.Add((id, road.At(aside), Rotations.Look(road.Forward)));
        }
        return new(name, place, hour)
        {
            Cars = placed,
            Eye = first.At(eye.X, eye.Y) + first.Forward * eye.Z,
            Target = first.At(cars.Length > 0 ? cars[0].Aside * 0.5f : 0f, 0.75f) - first.Forward * 2f,
            FieldOfView = fieldOfView,
        };
    }

    /// <summary>The car before its bay, or beside one at a kerb.</summary>
    public static Photo OfBay(
        string name,
        ParkDesign level,
        bool isAtKerb = false,
        bool isIndoors = false,
        bool isBackedInto = false,
        bool isTailFirst = false,
        bool isSeenAlongLane = false
    )
    {
        const float toBay = 5.5f,
            turn = 24f;
        var (bay, heading) = level.Bay;
        var slope = level.BaySlope;
        var into = Vector3.Transform(Vector3.UnitZ, Rotations.FromEuler(-slope, heading, 0f));
        // Who has to back in comes from the other side.
        if (isBackedInto)
            (heading, slope, into) = (heading + 180f, -slope, -into);
        var right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, into));
        var (place, turned) =
            isAtKerb ? (bay - right * 3.3f + into * 1.5f, heading)
            : isIndoors ? (bay - into * 3f, heading)
            : (bay - into * toBay - right * 1.5f, heading + turn);
        if (isTailFirst)
            turned += 180f;
        return new(name, level.Place, level.Hour)
        {
            Level = level,
            Cars = [($"car{level.Car}", place, Rotations.FromEuler(-slope, turned, 0f))],
            Eye =
                isIndoors ? bay - into * 8.4f - right * 3.4f + Vector3.UnitY * 1.6f
                : isSeenAlongLane ? bay - into * 8f + right * 12f + Vector3.UnitY * 3f
                : bay - into * 14.5f - right * 5f + Vector3.UnitY * 3f,
            Target = bay - into * 2f + Vector3.UnitY * (isIndoors ? 0f : 1.1f),
            FieldOfView = isIndoors ? 52f : 38f,
        };
    }

    /// <param name="place">
    /// Where the first car stands, and which way it looks, degrees; the others by metres behind it and to its right.
    /// </param>
    /// <param name="eye">To the right, up and ahead of the first car, metres.</param>
    public static Photo InCity(
        string name,
        TimeOfDay hour,
        Vector2 place,
        float heading,
        Vector3 eye,
        float fieldOfView,
        params ReadOnlySpan<(string Id, float Behind, float Aside)> cars
    )
    {
        var turn = Rotations.FromEuler(0f, heading, 0f);
        var (forward, right, ground) = (
            Vector3.Transform(Vector3.UnitZ, turn),
            Vector3.Transform(Vector3.UnitX, turn),
            new Vector3(place.X, CityLand.Level(place), place.Y)
        );
        var placed = new List<(string, Vector3, Quaternion)>();
        foreach (var (id, behind, aside) in cars)
            placed.Add((id, ground - forward * behind + right * aside, turn));
        return new(name, null, hour)
        {
            IsInCity = true,
            Cars = placed,
            FieldOfView = fieldOfView,
            Eye = ground + right * eye.X + eye.Y * Vector3.UnitY + forward * eye.Z,
            Target = ground + 1.1f * Vector3.UnitY - forward * 3f,
        };
    }

    /// <summary>At a site of the city, or in its building; all places are metres to its right, up and to its back.</summary>
    /// <param name="rooms">Makes the building's inside, which then is all that is seen.</param>
    /// <param name="cars">Each with its heading there, degrees, and how far its nose is up.</param>
    public static Photo At(
        string name,
        CitySite site,
        TimeOfDay hour,
        Action<Transform>? rooms,
        Vector3 eye,
        Vector3 target,
        float fieldOfView,
        (string Id, Vector3 Place, float Heading, float Up)[] cars,
        PhotoPerson[] people
    )
    {
        var (origin, heading) = rooms is null ? (site.Ground, site.Heading) : (Vector3.Zero, 0f);
        var turn = Rotations.FromEuler(0f, heading, 0f);
        return new(name, null, hour)
        {
            IsInCity = rooms is null,
            Site = rooms is null ? site : null,
            Rooms = rooms,
            Eye = On(eye),
            Target = On(target),
            FieldOfView = fieldOfView,
            People = [.. people.Select(person => person with { Position = On(person.Position), Heading = heading + person.Heading })],
            Cars = [.. cars.Select(car => (car.Id, On(car.Place), Rotations.FromEuler(-car.Up, heading + car.Heading, 0f)))],
        };

        Vector3 On(Vector3 place) => origin + Vector3.Transform(place, turn);
    }

    /// <summary>In the garage; its places are counted from the left.</summary>
    public static Photo InHall(string name, Vector3 eye, Vector3 target, params ReadOnlySpan<(string Id, int Place)> cars)
    {
        var placed = new List<(string, Vector3, Quaternion)>();
        foreach (var (id, place) in cars)
            placed.Add((id, GarageHall.PositionOf(place), Rotations.FromEuler(0f, GarageHall.CarHeading, 0f)));
        return new(name, null, TimeOfDay.Indoors)
        {
            Cars = placed,
            Eye = eye,
            Target = target,
            FieldOfView = 34f,
        };
    }
}
