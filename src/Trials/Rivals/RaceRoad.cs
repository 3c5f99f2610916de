namespace ZarnTrials;

/// <summary>A road to race on, with its surroundings.</summary>
public sealed record RaceRoad(string Name, RoadLine Line, Action Build)
{
    /// <summary>Distance along the proving ground to its start line, in meters.</summary>
    const float ProvingGroundStart = 92f;

    /// <summary>The proving ground in one direction, and the road of each race place in both.</summary>
    public static IEnumerable<RaceRoad> All =>
        [
            new("proving ground", ProvingGround.Line.From(ProvingGroundStart, isBackward: false), ProvingGround.Build),
            .. from place in AllPlaces.List
            where place.RoundLine is not null
            from isBackward in new[] { false, true }
            select new RaceRoad(place.Name + (isBackward ? " backwards" : ""), new RaceRoute(place, isBackward).Line, () =>
                place.Build(new SceneObject(place.Name).Transform)
            ),
        ];
}
