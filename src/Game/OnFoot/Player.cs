namespace ZarnStudios;

/// <summary>A player on foot, as everybody in his match sees him. Where he plays himself he gets the camera and his hands.</summary>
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

    /// <summary>Item ids.</summary>
    [Synced(Hook = nameof(Dress))]
    public string[]? clothes
    {
        get;
        private set => Set(ref field, value, bit: 8);
    }

    /// <summary>On the map, for the player himself and for all others.</summary>
    public SceneObject? playerMinimapArrow,
        otherMinimapArrow;

    Body? Body => GetComponentInChildren<Body>(includeInactive: true);

    /// <summary>On the server.</summary>
    internal void Become(string? name, DriverLook look) =>
        (playerName, genStr, skin, clothes) = (name, look.IsWoman ? "f" : "m", look.Skin, [.. look.Clothes]);

    /// <summary>He has changed his clothes: the server looks into his wardrobe, whatever he says.</summary>
    [Command]
    public void CmdDress()
    {
        if (ToServer())
            return;
        MatchNetworkManager.Instance!.DressAnew(Sender!);
    }

    void Paint(Color old, Color now)
    {
        if (Body is { } body)
            body.Skin.Color = now;
    }

    void Dress(string[]? old, string[]? now)
    {
        if (now is null || Body is not { } body)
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
        play.characterCamera.Enabled = true; // His car switches off whatever was seen before it.
        view.Target = GetComponent<CharacterMotor>();
        view.Jump();
        view.Place(); // What stands around him is asked before the picture is made.
        if (GetComponent<ThirdPersonInput>() is { } hands)
            (hands.Camera, hands.Enabled) = (view, true);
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
