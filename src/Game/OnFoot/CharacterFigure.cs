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

    /// <summary>Starts to create both bodies and the default clothes, to have them ready when the garage opens.</summary>
    public static async void Prepare()
    {
        if (Game.Current.Options.IsStepped)
            return; // With fixed time steps, the frame would have to wait for this.
        foreach (var letter in (string[])["m", "f"])
        {
            await FigurePieces.Get(FigurePieces.BodyOf(letter == "f"));
            foreach (var kind in (string[])["hair_1_", "dress_0_", "pant_0_", "shoe_0_"])
                await FigurePieces.Get(kind + letter);
        }
    }
}
