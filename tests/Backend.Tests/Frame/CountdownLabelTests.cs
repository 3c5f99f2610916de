using Nimbo.UI;

namespace ZarnTests;

public class CountdownLabelTests
{
    [Fact]
    public void A_date_that_stays_in_the_past_is_requested_less_and_less_often()
    {
        using var game = new TestGame();
        var label = SceneObject.NewRect("Label", null).AddComponent<CountdownLabel>();
        label.SceneObject.AddComponent<TextLabel>();
        var end = game.Game.Clock.UtcNow.AddSeconds(3);
        var requests = 0;
        CountDown();
        for (var second = 0; second < 600; second++)
        {
            game.Game.Clock.Shift += TimeSpan.FromSeconds(1);
            game.Game.Frame(1 / 60f);
        }
        Assert.InRange(requests, 10, 20);

        void CountDown() =>
            label.CountDownTo(
                end,
                static _ => "",
                () =>
                {
                    requests++;
                    CountDown();
                }
            );
    }
}
