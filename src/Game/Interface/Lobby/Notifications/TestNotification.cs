namespace ZarnStudios;

/// <summary>
/// Schedules three reminders in the device's language, or in English if there is no translation. Each is scheduled only once per device.
/// </summary>
public sealed class TestNotification : Component
{
    const int Hour = 3600;

    static readonly (string Key, int Seconds, Dictionary<string, (string Title, string Text)> Texts)[] Reminders =
    [
        (
            "FIRST_NOTIF",
            24 * Hour,
            new()
            {
                ["en"] = ("Your car is ready!", "Your car is ready and waiting for you."),
                ["pt"] = ("Seu carro está pronto!", "Seu carro está pronto e está esperando por você."),
                ["tr"] = ("Araban hazır!", "Araban hazır seni bekliyor."),
            }
        ),
        (
            "UPG_NOTIF",
            3 * Hour,
            new()
            {
                ["en"] = ("Let’s Race!", "Complete races and upgrade your car."),
                ["pt"] = ("Vamos correr!", "Complete as corridas e melhore seu carro."),
                ["tr"] = ("Hadi Yarışalım!", "Yarışları tamamla, arabanı geliştir."),
            }
        ),
        (
            "DAILY_NOTIF",
            26 * Hour,
            new()
            {
                ["en"] = ("Collect Rewards!", "Your Daily Login Reward has been reset."),
                ["pt"] = ("Colete Recompensas!", "Sua recompensa de login diário foi redefinida."),
                ["tr"] = ("Ödülleri Topla!", "Daily Login Ödülün Sıfırlandı"),
            }
        ),
    ];

    protected override void OnStart()
    {
        var device = Game.Current.Options.SystemLanguage;
        foreach (var (key, seconds, texts) in Reminders)
        {
            if (Game.Current.Preferences.GetInt(key) != 0)
                continue;
            var (title, text) = texts.GetValueOrDefault(device, texts["en"]);
            SendNotification(title, text, seconds);
            Game.Current.Preferences.SetInt(key, 1);
        }
    }

    public void SendNotification(string title, string desc, int sec) =>
        Game.Current.Outside.Notifications.Send(new(title, desc, Game.Current.Clock.LocalNow.AddSeconds(sec)), NotificationSetup.Channel);
}
