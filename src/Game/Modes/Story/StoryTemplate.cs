using System.Numerics;

namespace ZarnStudios;

/// <summary>Makes the template of a mission from its design: where player and car begin, the way out, what waits along it. The city
/// comes by itself.</summary>
public static class StoryTemplate
{
    /// <summary>Nobody gets past: metres along the way, across it, and up.</summary>
    const float GateDepth = 4f, GateWidth = 34f, GateHeight = 12f;
    const float AboveRoad = 0.3f;
    /// <summary>Metres that a patrol waits to the right of the way, and behind the place that wakes it.</summary>
    const float Aside = 2.2f, Behind = 14f;

    public static StoryObjectPrefab Make(MissionDesign design, int number) => Game.Current.Scenes.MakeTemplate(design.Id, root =>
    {
        var line = CityRoute.Through(design.Escape);
        root.AddComponent<StoryObjectPrefab>(mission =>
        {
            var part = mission.storyClass;
            part.hour = design.Hour;
            part.policeDistances = [.. design.Levels.Select(static level => level.PoliceDistance)];
            if (design.Start is var (place, heading))
                part.characterSpawnTransform = [Point(root.Transform, "Player", OnStreet(place) + StreetBuilder.KerbHeight * Vector3.UnitY,
                    Rotations.FromEuler(0f, heading, 0f))];
            part.carPosition = On(line, root.Transform, "Car", design.CarAt);
            part.aiPath = DriverPaths.Build(line.Raised(AboveRoad), root.Transform).Racing;
            var levels = Array.ConvertAll(design.Levels, level => AddLevel(level, line, root.Transform, number));
            (part.easyPoliceTriggerTransform, part.finishEasyTransform) = levels[0];
            (part.mediumPoliceTriggerTransform, part.finishMediumTransform) = levels[1];
            (part.hardPoliceTriggerTransform, part.finishHardTransform) = levels[2];
            (part.easyReward, part.bonusEasyReward) = (design.Levels[0].Rewards, design.Levels[0].BonusRewards);
            (part.mediumReward, part.bonusMediumReward) = (design.Levels[1].Rewards, design.Levels[1].BonusRewards);
            (part.hardReward, part.bonusHardReward) = (design.Levels[2].Rewards, design.Levels[2].BonusRewards);
        });
    }).GetComponent<StoryObjectPrefab>()!;

    /// <summary>Off until its difficulty is played.</summary>
    static (Transform Police, Transform Finish) AddLevel(MissionLevel level, RoadLine line, Transform root, int number)
    {
        var police = new SceneObject("Police", root);
        foreach (var at in level.Patrols)
            Gate(On(line, police.Transform, "Patrol", at)).AddComponent<PoliceCarStartedTrigger>(t =>
            {
                var waits = On(line, t.Transform, "Waits", at - Behind);
                waits.Position += waits.Right * Aside;
                t.places = [waits];
            });
        var finish = On(line, root, "Finish", level.FinishAt).SceneObject;
        Gate(finish.Transform);
        if (number == 1) finish.AddComponent<Story1FinishTrigger>();
        else finish.AddComponent<Story2FinishTrigger>();
        police.SetActive(false);
        finish.SetActive(false);
        return (police.Transform, finish.Transform);
    }

    static SceneObject Gate(Transform place)
    {
        place.SceneObject.AddComponent<BoxCollider>(static b =>
            (b.IsTrigger, b.Centre, b.Size) = (true, new(0f, GateHeight / 2f - 2f, 0f), new(GateWidth, GateHeight, GateDepth)));
        return place.SceneObject;
    }

    static Vector3 OnStreet(Vector2 place) => new(place.X, CityLand.Level(place), place.Y);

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
