using ZarnNetwork;

namespace ZarnContent;

/// <summary>Those whom the story places: a list for each mission and level. They stand there by themselves and walk the round that is
/// put beside them.</summary>
public static class AllFighters
{
    /// <summary>On whose side they are; players are on side 0.</summary>
    public const int Side = 1;

    public static readonly FighterDesign[] PoliceEasy = Group("police-easy", Skills.Easy, count: 4, isPolice: true);
    public static readonly FighterDesign[] PoliceMedium = Group("police-medium", Skills.Medium, count: 5, isPolice: true);
    public static readonly FighterDesign[] PoliceHard = Group("police-hard", Skills.Hard, count: 6, isPolice: true);
    public static readonly FighterDesign[] GuardsEasy = Group("guards-easy", Skills.Easy, count: 4, isPolice: false);
    public static readonly FighterDesign[] GuardsMedium = Group("guards-medium", Skills.Medium, count: 5, isPolice: false);
    public static readonly FighterDesign[] GuardsHard = Group("guards-hard", Skills.Hard, count: 6, isPolice: false);

    /// <summary>All who stand in a mission's row.</summary>
    public static void Register(Game game)
    {
        foreach (var design in AllMissions.List.SelectMany(static mission => mission.Guards).SelectMany(static crew => crew.Fighters))
            game.Assets.Register(design.Address, () => game.Scenes.MakeTemplate(design.Id, figure =>
                {
                    figure.AddComponent<NetworkIdentity>(i => i.Template = design.Address);
                    figure.AddComponent<NetworkTransform>();
                    FighterMaker.Make(figure, design, Side);
                    figure.AddComponent<NetworkRootMotion>();
                }));
    }

    /// <summary>To copy, to place and to switch on.</summary>
    public static SceneObject Template(FighterDesign design) => Game.Current.Assets.Load<SceneObject>(design.Address)!;

    /// <summary>By difficulty. Some more come while the player is inside.</summary>
    public static StoryCrew[] PoliceCrews => [new(PoliceEasy, 2), new(PoliceMedium, 3), new(PoliceHard, 3)];
    public static StoryCrew[] GuardCrews => [new(GuardsEasy, 2), new(GuardsMedium, 3), new(GuardsHard, 3)];

    static FighterDesign[] Group(string name, FighterSkill skill, int count, bool isPolice) =>
        [
            .. Enumerable
                .Range(0, count)
                .Select(i => new FighterDesign($"{name}-{i + 1}", Look(i, skill, isPolice), skill, Throat: i)
                {
                    // One of the hard ones comes out; each group of the better ones has somebody who throws.
                    Charges = skill == Skills.Hard && i == 1,
                    Grenades = skill != Skills.Easy && i == 2 ? 1 : 0,
                }),
        ];

    /// <summary>The better they are, the more they wear: a light shirt and a cap, a vest with a light band, a heavy vest and
    /// a helmet.</summary>
    static DriverLook Look(int number, FighterSkill skill, bool isPolice)
    {
        var (isWoman, uniform) = (number % 4 == 3, isPolice ? 1 : 2);
        var other = uniform + 2;
        string[] worn =
            skill == Skills.Easy ? [$"uniform_{other}", $"cap_{uniform}"]
            : skill == Skills.Medium ? [$"uniform_{uniform}", $"vest_{uniform}"]
            : [$"uniform_{uniform}", $"vest_{other}", $"cap_{other}"];
        string[] clothes = [isWoman ? "hair_3" : "hair_2", $"duty_{uniform}", "shoe_2", .. worn];
        return new(isWoman, DriverLook.Stranger(number * 2 + uniform).Skin, [.. clothes.Select(id => id + (isWoman ? "_f" : "_m"))]);
    }
}
