using System.Numerics;

namespace ZarnStudios;

/// <summary>Makes the template of a mission from its design: where player and car begin, the way out, what waits along it. The city
/// comes by itself.</summary>
public static class StoryTemplate
{
    /// <summary>Nobody gets past: metres along the way, across it, and up.</summary>
    const float GateDepth = 4f,
        GateWidth = 34f,
        GateHeight = 12f;
    const float AboveRoad = 0.3f;
    const float ToKerb = 2f;

    /// <summary>Metres behind the lorry's rear edge that it counts: whose car is taken in has come so far, however slowly.</summary>
    const float InLorry = 6f;

    /// <summary>Metres before it from which a car can still get up its ramp from standing, between the walls that lead there.</summary>
    const float BeforeLorry = CarLorry.RampLength + 14f;

    /// <summary>Metres before a ramp's lip that a leap begins to be seen from the side.</summary>
    const float BeforeLip = 0.5f;

    /// <summary>Metres behind the player that a patrol turns up: he hears it before he sees it.</summary>
    const float Behind = 42f;

    /// <summary>Metres ahead of the waiting car, and behind it, where its street is closed.</summary>
    static readonly float[] Closures = [26f, -30f];

    public static StoryObjectPrefab Make(MissionDesign design) =>
        Game
            .Current.Scenes.MakeTemplate(design.Id, root =>
            {
                var line = design.Way;
                root.AddComponent<StoryObjectPrefab>(mission =>
                {
                    var part = mission.storyClass;
                    part.design = design;
                    if (design.Start is var (place, heading))
                        part.characterSpawnTransform =
                        [
                            Point(
                                root.Transform,
                                "Player",
                                CityLand.On(place, StreetBuilder.KerbHeight),
                                Rotations.FromEuler(0f, heading, 0f)
                            ),
                        ];
                    part.carPosition = On(line, root.Transform, "Car", line.DistanceAt(design.Car));
                    // Who comes on foot needn't cross the street.
                    if (design.Start is not null)
                        part.carPosition.Position += ToKerb * part.carPosition.Right;
                    // On foot he sees why no car gets to the building, until his own one has to get away.
                    if (design.Start is not null)
                        part.roadBarriers =
                        [
                            .. Closures.Select(ahead =>
                                StreetClosure.Place(root.Transform, ToMap(part.carPosition.Position + ahead * part.carPosition.Forward))
                            ),
                        ];
                    part.aiPath = DriverPaths.Build(line.Raised(AboveRoad), root.Transform).Racing;
                    // It lies on the streets by itself; on a ramp's foot it would have a step.
                    part.aiPath.groundLayerMask = 0;
                    part.aiPath.isVisualizedAlways = true;
                    var finish = line.DistanceAt(design.Finish);
                    var hasLorry = design.Ending == MissionEnding.Lorry;
                    root.AddComponent<EscapeWay>(way =>
                    {
                        (way.path, way.length) = (part.aiPath, finish);
                        if (hasLorry)
                            way.lastReset = finish - BeforeLorry;
                        if (design.Jump is { } leap)
                            way.jump = (
                                AlongTo(leap, 0f),
                                AlongTo(leap, leap.LandingAt),
                                AlongTo(leap, leap.LandingAt + JumpRamps.SlopeLength)
                            );
                    });
                    if (hasLorry)
                        AddLorry(line, root.Transform, finish);
                    var levels = Array.ConvertAll(design.Levels, level =>
                        AddLevel(design, level, line, root.Transform, hasLorry ? finish + InLorry : finish)
                    );
                    if (design.Jump is { } jump)
                    {
                        JumpRamps.PlacePlanks(levels[0].Police, jump);
                        JumpShot.Add(Gate(On(line, root.Transform, "Leap", line.DistanceAt(jump.At(JumpRamps.Length - BeforeLip)))), jump);
                    }
                    (part.easyPoliceTriggerTransform, part.finishEasyTransform) = levels[0];
                    (part.mediumPoliceTriggerTransform, part.finishMediumTransform) = levels[1];
                    (part.hardPoliceTriggerTransform, part.finishHardTransform) = levels[2];
                    (part.easyReward, part.bonusEasyReward) = (design.Levels[0].Rewards, design.Levels[0].BonusRewards);
                    (part.mediumReward, part.bonusMediumReward) = (design.Levels[1].Rewards, design.Levels[1].BonusRewards);
                    (part.hardReward, part.bonusHardReward) = (design.Levels[2].Rewards, design.Levels[2].BonusRewards);
                });
                StoryRooms.Place(root.Transform, design);

                float AlongTo(CityJump leap, float metres) => line.DistanceAt(leap.At(metres));
            })
            .GetComponent<StoryObjectPrefab>()!;

    /// <summary>Off until its difficulty is played.</summary>
    static (Transform Police, Transform Finish) AddLevel(
        MissionDesign design,
        MissionLevel level,
        RoadLine line,
        Transform root,
        float finishAt
    )
    {
        var police = new SceneObject("Police", root);
        foreach (var at in level.Patrols)
            Gate(On(line, police.Transform, "Patrol", at))
                .AddComponent<PoliceCarStartedTrigger>(t =>
                {
                    t.places = [On(line, t.Transform, "Comes", at - Behind)];
                    t.metres = at - line.DistanceAt(design.Car);
                });
        foreach (var (from, to) in design.SideStreets)
            AddSideStreet(line, police.Transform, from, to);
        var finish = On(line, root, "Finish", finishAt).SceneObject;
        Gate(finish.Transform);
        if (design.Ending == MissionEnding.Lorry)
            finish.AddComponent<TruckFinishTrigger>();
        else if (design.Building == MissionBuilding.PoliceOffice)
            finish.AddComponent<Story1FinishTrigger>();
        else
            finish.AddComponent<Story2FinishTrigger>();
        police.SetActive(false);
        finish.SetActive(false);
        return (police.Transform, finish.Transform);
    }

    static void AddSideStreet(RoadLine line, Transform police, (int Column, int Row) from, (int Column, int Row) to)
    {
        // Metres: the player sees it turn before him, and has time for it. He has passed it before its way ends.
        const float seenFrom = 150f,
            waits = 10f,
            turns = 6f,
            apart = 35f;
        const int mostPlaces = 5;
        var (side, crossing) = (CityRoute.Through([from, to]), line.DistanceAt(CityMap.Corner(to.Column, to.Row)));
        Gate(On(line, police, "Crossing", crossing - seenFrom))
            .AddComponent<SideStreetTrigger>(t =>
            {
                t.place = On(side, t.Transform, "Waits", side.Length - waits);
                t.way =
                [
                    .. Enumerable
                        .Range(0, mostPlaces)
                        .Select(static i => turns + i * apart)
                        .TakeWhile(IsBeforeBend)
                        .Select(metres => InLeftHalf(t.Transform, crossing + metres)),
                ];
            });

        // Round the next corner it would be just where he cuts it.
        bool IsBeforeBend(float metres) =>
            metres == turns
            || Vector3.Dot(line.AtDistance(crossing + turns).Forward, line.AtDistance(crossing + metres + apart).Forward) > 0.9f;

        Transform InLeftHalf(Transform parent, float metres)
        {
            const float inStreet = -2.6f,
                inAvenue = -6.4f,
                wide = 6f;
            var place = On(line, parent, "On its way", metres);
            place.Position += (line.AtDistance(metres).Width > wide ? inAvenue : inStreet) * place.Right;
            return place;
        }
    }

    /// <summary>It stands in the right half of an avenue.</summary>
    static void AddLorry(RoadLine line, Transform root, float at)
    {
        // Seen from there it is one of many lights; and where the car's tail is in.
        const float opensBefore = 330f,
            tailIn = 5f,
            pastIt = 150f,
            inLeftHalf = -7f;
        var place = On(line, root, "Lorry's place", at);
        place.Position -= AboveRoad * Vector3.UnitY;
        var (made, ramp, door, room) = CarLorry.Build(place);
        var (left, right) = (
            StreetKind.Avenue.Half + StreetKind.Avenue.Width * CityRoute.AvenueAside,
            StreetKind.Avenue.Half - StreetKind.Avenue.Width * CityRoute.AvenueAside
        );
        CarLorry.AddWall(place, right);
        var past = On(line, root, "Past the lorry", at + pastIt);
        past.Position += inLeftHalf * past.Right;
        made.AddComponent<Lorry>(l => (l.ramp, l.door, l.wallInTheWay, l.past) = (ramp, door, CarLorry.AddWall(place, -left), past));
        LorryEnd.Add(made, room);
        Gate(On(line, root, "Lorry opens", at - opensBefore)).AddComponent<TruckOpenTrigger>(t => t.truck = made);
        var inside = On(line, place, "Inside", at + tailIn);
        inside.SceneObject.AddComponent<BoxCollider>(static b =>
            (b.IsTrigger, b.Centre, b.Size) = (true, new(0f, 2f, 0f), new(CarLorry.Width, 3f, 1f))
        );
        inside.SceneObject.AddComponent<TruckAnimationTrigger>();
    }

    static SceneObject Gate(Transform place)
    {
        place.SceneObject.AddComponent<BoxCollider>(static b =>
            (b.IsTrigger, b.Centre, b.Size) = (true, new(0f, GateHeight / 2f - 2f, 0f), new(GateWidth, GateHeight, GateDepth))
        );
        return place.SceneObject;
    }

    static Vector2 ToMap(Vector3 place) => new(place.X, place.Z);

    /// <summary>On the road, looking along it.</summary>
    static Transform On(RoadLine line, Transform parent, string name, float metres)
    {
        var at = line.AtDistance(metres);
        return Point(parent, name, at.At(0f, AboveRoad), Rotations.Look(at.Forward with { Y = 0f }));
    }

    static Transform Point(Transform parent, string name, Vector3 position, Quaternion rotation)
    {
        var point = new SceneObject(name, parent).Transform;
        point.SetPositionAndRotation(position, rotation);
        return point;
    }
}
