namespace ZarnStudios;

/// <summary>The player's character: a male and a female body, of which one is visible, in clothes from the wardrobe.</summary>
public static class CharacterFigure
{
    static SceneObject? template;

    /// <summary>Template of the player's character. The meshes of a copy appear as soon as they are ready.</summary>
    public static SceneObject Template => template ? template : template = Game.Current.Scenes.MakeTemplate("Character", static root =>
            {
                var animator = root.AddComponent<Animator>(a => a.Controller = HumanMotions.Controller);
                var (man, woman) = (Body.Add(root.Transform, isWoman: false), Body.Add(root.Transform, isWoman: true));
                woman.SceneObject.SetActive(false);
                animator.Avatar = man.Skeleton;
                root.AddComponent<ClothingSystem>();
                root.AddComponent<ObjectVisibility>(o =>
                {
                    o.characterMale = man.SceneObject;
                    o.characterFemale = woman.SceneObject;
                    o.maleAvatar = man.Skeleton;
                    o.femaleAvatar = woman.Skeleton;
                    (o.headPointMale, o.headPointFemale) = (man.Skeleton.Find("Head")!, woman.Skeleton.Find("Head")!);
                });
            });

    /// <summary>
    /// Starts to create both bodies and the default clothes, so that they are ready when the player chooses a character, and when the
    /// garage opens.
    /// </summary>
    public static void Prepare()
    {
        if (Game.Current.Options.IsStepped)
            return; // In a stepped game, background work runs inside the frame and would delay it.
        foreach (var piece in FirstPieces)
            _ = FigurePieces.Get(piece);
    }

    /// <summary>Both bodies and the clothes of new characters. The bodies take longest to create, so they come first.</summary>
    public static string[] FirstPieces =>
        [
            FigurePieces.BodyOf(isWoman: false),
            FigurePieces.BodyOf(isWoman: true),
            .. FirstOutfit(isWoman: false),
            .. FirstOutfit(isWoman: true),
        ];

    /// <summary>Returns the hair and clothes of a new character.</summary>
    public static string[] FirstOutfit(bool isWoman) =>
        isWoman ? ["hair_1_f", "dress_0_f", "pant_0_f", "shoe_0_f"] : ["hair_1_m", "dress_0_m", "pant_0_m", "shoe_0_m"];
}
