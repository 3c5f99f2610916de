namespace ZarnStudios;

/// <summary>
/// A player on foot, as everybody in the match sees them. On the player's own machine, the character gets the camera and the controls.
/// </summary>
public sealed partial class Player : NetworkComponent
{
    [Synced]
    public string? playerName
    {
        get;
        private set => Set(ref field, value, bit: 1);
    }

    /// <summary>"m" or "f".</summary>
    [Synced]
    public string? genStr
    {
        get;
        private set => Set(ref field, value, bit: 2);
    }

    [Synced(Hook = nameof(Paint))]
    public Color skin
    {
        get;
        private set => Set(ref field, value, bit: 4);
    }

    /// <summary>Item IDs.</summary>
    [Synced(Hook = nameof(Dress))]
    public string[]? clothes
    {
        get;
        private set => Set(ref field, value, bit: 8);
    }

    /// <summary>Shown on the map for the player's own character.</summary>
    public SceneObject? playerMinimapArrow;

    /// <summary>Shown on the map for all other players.</summary>
    public SceneObject? otherMinimapArrow;

    Body? Body => GetComponentInChildren<Body>(includeInactive: true);

    /// <summary>Called on the server.</summary>
    internal void Become(string? name, DriverLook look)
    {
        playerName = name;
        genStr = look.IsWoman ? "f" : "m";
        skin = look.Skin;
        clothes = [.. look.Clothes];
    }

    /// <summary>Reports that the player has changed clothes. The server looks them up in the player's account.</summary>
    [Command]
    public void CmdDress()
    {
        if (ToServer())
            return;
        MatchNetworkManager.Instance!.RefreshClothes(Sender!);
    }

    void Paint(Color old, Color now)
    {
        if (Body is { } body)
            body.Skin.Color = now;
    }

    async void Dress(string[]? old, string[]? now)
    {
        if (now is null || Body is not { } body)
            return;
        // Keep the old clothes on until the new ones are loaded.
        if (body.GetComponentInChildren<Garment>(includeInactive: true))
            await Dressing.Load(now);
        if (IsDestroyed || clothes != now)
            return;
        foreach (var worn in body.GetComponentsInChildren<Garment>(includeInactive: true))
            Destroy(worn.SceneObject);
        Dressing.PutOn(body, now);
    }

    protected override void OnStartClient()
    {
        var arrow = GetComponent<PlayerMatchData>()!.IsOwn ? playerMinimapArrow : otherMinimapArrow;
        if (arrow)
            arrow.SetActive(true);
    }

    protected override void OnStartLocalPlayer()
    {
        if (GamePlayManager.Instance.Alive() is not { } play || play.characterCamera.GetComponent<ThirdPersonCamera>() is not { } view)
            return;
        Events.UIGamePlay.SpawnedGPCharacter.Call(SceneObject);
        if (GamePlayUIManager.Instance.Alive() is { onVehicle: true } pages)
        {
            CameraGlide.Begin(view, play.vehicleCamera);
            pages.GetOutCar();
        }
        view.SceneObject.SetActive(true);
        play.characterCamera.Enabled = true; // The car has disabled the camera that was active before.
        view.Target = GetComponent<CharacterMotor>();
        view.Jump();
        view.Place(); // Now, not at the end of the frame: other objects use the camera's position before that.
        if (GetComponent<ThirdPersonInput>() is { } hands)
        {
            hands.Camera = view;
            hands.Enabled = true;
        }
    }

    protected override void OnStopLocalPlayer()
    {
        if (GetComponent<ThirdPersonInput>() is { } hands)
            hands.Enabled = false;
        if (GetComponent<MobileController>() is { } pads)
            pads.Enabled = false;
        if (GamePlayManager.Instance.Alive()?.characterCamera.Alive() is { } view)
            view.SceneObject.SetActive(false);
    }
}
