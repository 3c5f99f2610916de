using System.Numerics;

namespace ZarnTrials;

/// <summary>One picture: its surroundings, time of day, cars, people and camera.</summary>
sealed record Photo(string Name, Place? Place, TimeOfDay Hour)
{
    public IReadOnlyList<(string Id, Vector3 Position, Quaternion Rotation)> Cars { get; init; } = [];
    public IReadOnlyList<PhotoPerson> People { get; init; } = [];

    /// <summary>Parking level whose glowing bay is shown, if any.</summary>
    public ParkDesign? Level { get; init; }

    public Vector3 Eye { get; init; }
    public Vector3 Target { get; init; }
    public float FieldOfView { get; init; } = 38f;

    /// <summary>
    /// Identifies the surroundings. Consecutive pictures with the same surroundings share them instead of building them again.
    /// </summary>
    public object Ground => Place ?? Site ?? Rooms ?? (IsInCity ? Eye : (object)nameof(GarageHall));

    /// <summary>Whether the picture is taken in the city, with all houses around.</summary>
    public bool IsInCity { get; init; }

    /// <summary>Site around which the city is built. If it's null, the city is built around the camera.</summary>
    public CitySite? Site { get; init; }

    /// <summary>Adds further objects.</summary>
    public Action<Transform>? Extras { get; init; }

    /// <summary>Builds the inside of a building, which replaces all other surroundings.</summary>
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
            var guestsTo = PlainFigures.From * DrawingQuality.Of(Screen.QualityLevel).Distance;
            foreach (var cell in CityPlan.Get().Cells.Where(cell => Vector3.Distance(cell.Middle, middle) < around))
            {
                CityCells.BuildFine(cell, root);
                foreach (var guest in CityGuests.In(cell.Column, cell.Row))
                    if (guest.IsThere && Vector3.Distance(guest.Feet, Eye) < guestsTo)
                        StreetGuest.Make(root, guest.Look).Appear(guest);
            }
        }
        else if (Place is not null)
            Place.Build(root);
        else
            GarageHall.Build(root);
    }

    /// <summary>Cars on a road, seen from a point ahead of (or behind) the first one.</summary>
    /// <param name="at">Distance of the first car along the place's lap, in meters.</param>
    /// <param name="cars">Cars, each with its distance behind the first one and to the right of the road's middle, in meters.</param>
    /// <param name="eye">Position of the camera: to the right of the road's middle, up, and ahead of the first car, in meters.</param>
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

    /// <summary>A car in front of its parking bay, or beside the bay if it's at the curb.</summary>
    public static Photo OfBay(
        string name,
        ParkDesign level,
        bool isAtCurb = false,
        bool isIndoors = false,
        bool isBackedInto = false,
        bool isTailFirst = false,
        bool isSeenAlongLane = false
    )
    {
        const float toBay = 5.5f;
        const float turn = 24f;
        var (bay, heading) = level.Bay;
        var slope = level.BaySlope;
        var into = Vector3.Transform(Vector3.UnitZ, Rotations.FromEuler(-slope, heading, 0f));
        // A car that has to back in approaches from the opposite side.
        if (isBackedInto)
        {
            heading += 180f;
            slope = -slope;
            into = -into;
        }
        var right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, into));
        var turned = heading;
        Vector3 place;
        if (isAtCurb)
            place = bay - right * 3.3f + into * 1.5f;
        else if (isIndoors)
            place = bay - into * 3f;
        else
        {
            place = bay - into * toBay - right * 1.5f;
            turned += turn;
        }
        if (isTailFirst)
            turned += 180f;
        Vector3 eye;
        if (isIndoors)
            eye = bay - into * 8.4f - right * 3.4f + Vector3.UnitY * 1.6f;
        else if (isSeenAlongLane)
            eye = bay - into * 8f + right * 12f + Vector3.UnitY * 3f;
        else
            eye = bay - into * 14.5f - right * 5f + Vector3.UnitY * 3f;
        return new(name, level.Place, level.Hour)
        {
            Level = level,
            Cars = [($"car{level.Car}", place, Rotations.FromEuler(-slope, turned, 0f))],
            Eye = eye,
            Target = bay - into * 2f + Vector3.UnitY * (isIndoors ? 0f : 1.1f),
            FieldOfView = isIndoors ? 52f : 38f,
        };
    }

    /// <summary>Cars in a street of the city.</summary>
    /// <param name="place">Reference point on the map.</param>
    /// <param name="heading">Heading of all cars, in degrees.</param>
    /// <param name="eye">Position of the camera to the right of, above and ahead of the reference point, in meters.</param>
    /// <param name="cars">Cars, each with its distance behind and to the right of the reference point, in meters.</param>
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

    /// <summary>
    /// A site of the city, or the inside of its building. Positions are in meters: to the site's right, up, and toward its back.
    /// </summary>
    /// <param name="rooms">Builds the inside of the building, which replaces all other surroundings.</param>
    /// <param name="cars">Cars, each with its heading relative to the site and its nose-up pitch, in degrees.</param>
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

    /// <summary>Cars in the garage, whose parking places are numbered from the left.</summary>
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
