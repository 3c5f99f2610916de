namespace ZarnStudios;

/// <summary>Shows the player's character as a man or a woman, with the chosen skin, hair, and clothes.</summary>
public sealed partial class ObjectVisibility : Component
{
    const string ManCode = "gen_1_m";
    const string WomanCode = "gen_1_f";

    [Authored]
    public SceneObject characterMale = null!;

    [Authored]
    public SceneObject characterFemale = null!;

    [Authored]
    public Skeleton maleAvatar = null!;

    [Authored]
    public Skeleton femaleAvatar = null!;

    /// <summary>Hair is attached here.</summary>
    [Authored]
    public Transform headPointMale = null!;

    /// <summary>Hair is attached here.</summary>
    [Authored]
    public Transform headPointFemale = null!;

    [Runtime]
    public List<Material> skinMaterials = [];

    static bool IsMan => TitleDataManager.Instance.Alive() is not { } saved || saved.currentCharGen is ManCode or "0";

    protected override void OnCreated() =>
        skinMaterials = [.. new[] { characterMale, characterFemale }.Select(model => model.GetComponent<Body>()!.Skin)];

    protected override void OnEnabled()
    {
        Hear(Events.UILobby.ChangeCharGen, ChangeCharGen);
        // Show the right body before the clothes arrive, because they are attached to one body only.
        Hear(Events.Common.SavedGen, (_, _, netID) =>
        {
            if (netID == 0)
                ShowBody();
        });
        Hear(Events.UILobby.ChangeCharSkin, ChangeCharSkin);
        Hear(Events.UILobby.ChangeCharHair, ChangeCharHair);
        Hear(Events.UILobby.ChangeWardDress, ChangeWardDress);
        Hear(Events.UILobby.ChangeWardPant, ChangeWardPant);
        Hear(Events.UILobby.ChangeWardShoe, ChangeWardShoe);
        Hear(Events.UILobby.ChangeWardMask, ChangeWardMask);
        Hear(Events.UILobby.ChangeWardSocks, ChangeWardSocks);
        Hear(Events.UILobby.ChangeWardEar, ChangeWardEar);
    }

    protected override void OnStart()
    {
        if (EnvironmentManager.Instance is not { IsDestroyed: false, gameStarted: true })
            CheckCharacterGen();
    }

    /// <summary>Shows the body that is saved in the player's account.</summary>
    public async void CheckCharacterGen()
    {
        if (TitleDataManager.Instance.Alive() is { } saved && PrefManager._Instance.Alive() is { } own)
        {
            saved.GetAllOnlineGenData(own.GetPlayfabID(), Guid.Empty, 0);
            await CloudSaveIsIdle();
        }
        if (!IsDestroyed)
            ShowBody();
    }

    async Task CloudSaveIsIdle()
    {
        if (TitleDataManager.Instance.Alive() is { } save)
            await save.WhenCompleted(this);
    }

    void ShowBody()
    {
        if (GamePlayManager.Mode == GamePlayManager.GameModeEnum.race || GetComponent<Animator>() is not { } animator)
            return;
        animator.Avatar = IsMan ? maleAvatar : femaleAvatar;
        animator.Refresh();
        characterMale.SetActive(IsMan);
        characterFemale.SetActive(!IsMan);
    }

    /// <summary>Applies the choice from the lobby: "gen_1" is the man, "gen_2" the woman.</summary>
    public async void ChangeCharGen(string gen)
    {
        if (gen is not ("gen_1" or "gen_2"))
            return;
        Log.Detail("GEN : " + gen);
        var (letter, code) = gen == "gen_1" ? ("m", ManCode) : ("f", WomanCode);
        Events.Common.SaveGen.Call(letter, code, Guid.Empty, 0);
        await CloudSaveIsIdle();
        if (!IsDestroyed)
            CheckCharacterGen();
    }

    public void ChangeCharSkin(string color)
    {
        foreach (var material in skinMaterials)
            material.Color = HexColorConverter.HexToColorUsingEngine(color);
    }

    public void ChangeCharHair(SceneObject hair)
    {
        hair.Transform.SetParent(IsMan ? headPointMale : headPointFemale, keepWorldPose: false);
        hair.Transform.LocalPosition = default;
        hair.Transform.LocalRotation = System.Numerics.Quaternion.Identity;
        Wear(hair, IsMan);
    }

    public void ChangeWardDress(SceneObject piece) => Wear(piece, IsMan);

    public void ChangeWardPant(SceneObject piece) => Wear(piece, IsMan);

    public void ChangeWardShoe(SceneObject piece) => Wear(piece, IsMan);

    public void ChangeWardMask(SceneObject piece) => Wear(piece, IsMan);

    public void ChangeWardSocks(SceneObject piece) => Wear(piece, IsMan);

    public void ChangeWardEar(SceneObject piece) => Wear(piece, IsMan);

    void Wear(SceneObject piece, bool byMan)
    {
        var model = (byMan ? characterMale : characterFemale).Transform;
        if (GetComponent<ClothingSystem>() is not { } clothes)
            return;
        clothes.skeletonRoot = model;
        clothes.jacketObj = piece.Transform;
        clothes.jacketSlot = LastByName(model, piece.Name) ?? clothes.jacketSlot;
        clothes.Equip();
        piece.GetComponent<Garment>().Alive()?.WearOn(model.GetComponent<Body>()!);
    }

    static Transform? LastByName(Transform root, string name)
    {
        var found = root.Name == name ? root : null;
        for (var i = 0; i < root.ChildCount; i++)
            found = LastByName(root.GetChild(i), name) ?? found;
        return found;
    }
}
