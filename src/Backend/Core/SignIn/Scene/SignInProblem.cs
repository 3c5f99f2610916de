using System.Globalization;
using Nimbo.UI;

namespace Nimbo;

/// <summary>
/// Explains why a player can't be signed in, and lets them decide what happens to their account. A new one is never created without asking.
/// </summary>
static class SignInProblem
{
    static PopupViewer Popups => new();

    static ServiceDamage? Damage => (ServiceClient.Current.Transport as IServiceFile)?.Damage;

    /// <summary>True if an automatic retry wouldn't help, so the player has to decide.</summary>
    public static bool NeedsDecision(NimboError error) =>
        Damage is not null || error.NimboCode is ErrorCode.IDENTITY_UNREADABLE or ErrorCode.DEVICE_STORAGE_FAILED;

    public static void Show(NimboError error, Action tryAgain, Action goBack)
    {
        if (Damage is { } damage)
            ShowDamage(damage, tryAgain, goBack);
        else if (error.NimboCode == ErrorCode.IDENTITY_UNREADABLE)
            ShowLostIdentity(tryAgain, goBack);
        else
        {
            Ask(
                new Phrase("Couldn't sign you in: {0}\nYour account hasn't changed.", error.ForPlayer),
                "Try again",
                tryAgain,
                "Use another account",
                goBack
            );
        }
    }

    static void ShowDamage(ServiceDamage damage, Action tryAgain, Action goBack)
    {
        var reason = new Phrase("Your saved progress can't be opened. {0}\nFile: {1}", (Phrase)damage.Reason, damage.File);
        if (!damage.IsPermanent)
            Ask(reason, "Try again", tryAgain, "Back", goBack);
        else if (damage.CopyFrom is { } copied)
        {
            var day = copied.ToLocalTime().ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture);
            Ask(
                new Phrase("{0}\nThere's a backup from {1}. Use it instead? The old file will be kept either way.", reason, day),
                "Use the backup",
                () => Replace(useBackup: true),
                "No",
                OfferNewStart
            );
        }
        else
            OfferNewStart();

        void OfferNewStart() =>
            Ask(
                new Phrase("{0}\nYou can start over, but without your cars and money. The old file will be kept.", reason),
                "Try again",
                tryAgain,
                "Start over",
                () => Replace(useBackup: false)
            );

        void Replace(bool useBackup)
        {
            ((IServiceFile)ServiceClient.Current.Transport!).Reset(useBackup);
            tryAgain();
        }
    }

    static void ShowLostIdentity(Action tryAgain, Action goBack) =>
        Ask(
            new Phrase(
                "This device no longer recognizes you: {0} can't be read. Your progress is safe. Put the file back and try again, "
                    + "or sign in with your account.",
                Device.LostFile
            ),
            "Try again",
            tryAgain,
            "More",
            () =>
                Ask(
                    "Start over as a new player, without your cars and money? The old file will be kept.",
                    "Back",
                    goBack,
                    "Start over",
                    () =>
                    {
                        Device.StartOver();
                        tryAgain();
                    }
                )
        );

    /// <summary>The first option must be the safe one.</summary>
    public static void Ask(Phrase body, Phrase yes, Action onYes, Phrase no, Action onNo, string title = "Error")
    {
        LogText(body);
        Popups.ShowYesNoPopup(
            new(title, body, onYes, onNo)
            {
                Yes = yes,
                No = no,
                IsYesSafe = true,
            }
        );
    }

    public static void ShowMessage(Phrase body)
    {
        LogText(body);
        Popups.ShowSimplePopup(new("Error", body));
    }

    /// <summary>Logged because players who need help send their log.</summary>
    static void LogText(Phrase body) => Log.Warning($"The player reads: {body.ToString().Replace('\n', ' ')}");
}
