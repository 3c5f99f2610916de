namespace ZarnStudios;

/// <summary>Shows the state of the connection to the game server, and connects again if it's lost.</summary>
public sealed class ServerStatus : Component
{
    /// <summary>Seconds after which the server counts as unreachable.</summary>
    const float TimeoutSeconds = 5f;

    /// <summary>Time between two attempts to reach the game server again. An attempt that takes longer isn't interrupted.</summary>
    const float ReconnectSeconds = 10f;

    /// <summary>
    /// Time without any input, in seconds, after which the game no longer connects by itself. The player may be racing on another device,
    /// and connecting here would end that race.
    /// </summary>
    const float MaxIdleSeconds = 60f;

    [Authored]
    public TextLabel Label = null!;

    [Authored]
    public Image Light = null!;

    /// <summary>Text to show while the server is unreachable.</summary>
    public string WithoutServer = "";

    /// <summary>Time since when the player has been waiting for a connection.</summary>
    [Runtime]
    float disconnectedSince;

    [Runtime]
    float nextAttempt;

    [Runtime]
    float lastInput;

    static bool IsConnected => MatchNetworkManager.Instance is { IsDestroyed: false, IsClientConnected: true };

    protected override void OnEnabled()
    {
        disconnectedSince = Time.UnscaledNow;
        nextAttempt = disconnectedSince + TimeoutSeconds; // Opening the page has already started an attempt.
        lastInput = disconnectedSince;
    }

    protected override void OnFrame()
    {
        Reconnect();
        var wasPutOut = OnlineGameSpawner.Instance is { IsDestroyed: false, WasPutOut: true };
        if (IsConnected || wasPutOut)
            disconnectedSince = Time.UnscaledNow;
        var isUnreachable = Game.Current.Outside.Settings.GameServer.Length == 0 || Time.UnscaledNow - disconnectedSince > TimeoutSeconds;
        if (IsConnected)
            Show("Connected", Palette.Good);
        else if (wasPutOut)
            Show("Not connected", Palette.Muted);
        else if (isUnreachable)
            Show(WithoutServer, Palette.Bad);
        else
            Show("Connecting", Palette.Gold);
    }

    void Reconnect()
    {
        if (Game.Current.Input.IsInUse)
            lastInput = Time.UnscaledNow;
        if (
            Time.UnscaledNow < nextAttempt
            || Time.UnscaledNow - lastInput > MaxIdleSeconds
            || OnlineGameSpawner.Instance.Alive() is not { isAccepted: false } matches
        )
            return;
        nextAttempt = Time.UnscaledNow + ReconnectSeconds;
        matches.Reconnect();
    }

    void Show(string text, Color color)
    {
        if (Light.Color == color)
            return;
        Light.Color = color;
        Label.Say(text);
    }

    /// <summary>Adds the status at the lower right, above the start button.</summary>
    public static ServerStatus Add(Component page, string withoutServer)
    {
        var plate = Kit.Glass(page, "Server").Sized(420f, 64f).At(1f, 0f, -Sizes.Edge, Sizes.Edge + 122f);
        var light = Kit.Fill(plate, "Light", Color.Clear, 10f).Sized(18f, 18f).At(0f, 0.5f, 22f);
        var label = Kit.Text(plate, "", 22f, "State", isBold: true).Filling(56f, 0f, 16f, 0f);
        label.MinFontSize = 18f;
        return plate.SceneObject.AddComponent<ServerStatus>(s => (s.Label, s.Light, s.WithoutServer) = (label, light, withoutServer));
    }
}
