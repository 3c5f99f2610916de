namespace ZarnTrials;

/// <summary>A road to race on, with what stands around it.</summary>
public sealed record RaceRoad(string Name, RoadLine Line, Action Build)
{
    /// <summary>Metres along the proving ground to its start line.</summary>
    const float ProvingGroundStart = 92f;

    /// <summary>The proving ground and every race's place, both ways round.</summary>
    public static IEnumerable<RaceRoad> All =>
        [
            new("proving ground", ProvingGround.Line.From(ProvingGroundStart, isBackwards: false), ProvingGround.Build),
            .. from place in AllPlaces.List
            where place.RoundLine is not null
            from isBackwards in new[] { false, true }
            select new RaceRoad(place.Name + (isBackwards ? " backwards" : ""), new RaceRoute(place, isBackwards).Line, () =>
                place.Build(new SceneObject(place.Name).Transform)
            ),
        ];
}
