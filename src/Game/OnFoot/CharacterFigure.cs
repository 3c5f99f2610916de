namespace ZarnStudios;

/// <summary>The player's figure: a man and a woman of whom one is seen, in the clothes of his wardrobe.</summary>
public static class CharacterFigure
{
    static SceneObject? template;

    /// <summary>To be copied; the copy's meshes come as soon as they are ready.</summary>
    public static SceneObject Template => template ? template : template = Game.Current.Scenes.MakeTemplate("Character", static root =>
            {
                var animator = root.AddComponent<Animator>(a => a.Controller = HumanMotions.Controller);
                var (man, woman) = (Body.Add(root.Transform, isWoman: false), Body.Add(root.Transform, isWoman: true));
                woman.SceneObject.SetActive(false);
                animator.Avatar = man.Skeleton;
                root.AddComponent<ClothingSystem>();
                root.AddComponent<ObjectVisibility>(o =>
                {
                    (o.characterMale, o.characterFemale) = (man.SceneObject, woman.SceneObject);
                    (o.maleAvatar, o.femaleAvatar) = (man.Skeleton, woman.Skeleton);
                    (o.headPointMale, o.headPointFemale) = (man.Skeleton.Find("Head")!, woman.Skeleton.Find("Head")!);
                });
            });

    /// <summary>Begins to make both bodies and what everybody wears at first, so that they stand ready when the garage opens.</summary>
    public static async void Prepare()
    {
        if (Game.Current.Options.IsStepped)
            return; // There it would hold up the frame.
        foreach (var letter in (string[])["m", "f"])
        {
            await FigurePieces.Get(FigurePieces.BodyOf(letter == "f"));
            foreach (var kind in (string[])["hair_1_", "dress_0_", "pant_0_", "shoe_0_"])
                await FigurePieces.Get(kind + letter);
        }
    }
}
