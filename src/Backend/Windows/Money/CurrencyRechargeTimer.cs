using System.Collections;

namespace Nimbo.UI;

/// <summary>Counts down to a currency's next refill.</summary>
public sealed class CurrencyRechargeTimer : Component
{
    [Authored]
    public TextLabel TimerLabel = null!;

    [Runtime]
    public NimboCurrency? Currency { get; private set; }

    public void StartTimer(NimboCurrency currency)
    {
        Currency = currency;
        if (!currency.Rechargeable)
            return;
        StopAllRoutines();
        StartRoutine(Tick(currency));
    }

    public void StopTimer()
    {
        TimerLabel.Text = "00:00";
        StopAllRoutines();
    }

    protected override void OnDisabled() => StopTimer();

    IEnumerator Tick(NimboCurrency currency)
    {
        while (currency.GetSecondsToNextRecharge() is > 0 and var seconds)
        {
            TimerLabel.Text = TimeSpan.FromSeconds(seconds).ToString(@"mm\:ss");
            yield return Wait.Seconds(1f);
        }
        SceneObject.SetActive(false); // Also stops the timer.
    }
}
