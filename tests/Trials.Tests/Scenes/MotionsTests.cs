namespace TrialsTests;

public class MotionsTests
{
    /// <summary>Time that each action is watched, in seconds.</summary>
    const float Watched = 2.6f;

    /// <summary>
    /// Maximum turn of a joint in one frame, in degrees. Fast punches come close to it, but a limb that flips over goes far beyond.
    /// </summary>
    const double MaxTurnDegrees = 45.0;

    /// <summary>Maximum distance between a left hand and its weapon, in centimeters.</summary>
    const double MaxHandDistanceCm = 1.0;

    [Fact]
    public void Motions_have_no_sudden_turns()
    {
        using var game = new SceneGame("motions");
        List<string> puppets = [];
        var acts = 0;
        do
        {
            game.Seconds(Watched);
            if (game.Figure("fastestTurn") > MaxTurnDegrees || game.Figure("handOffCm") > MaxHandDistanceCm)
                puppets.Add(game.Text("Figures"));
            game.Game.Input.Set(Key.Space, true);
            game.Frame();
            game.Game.Input.Set(Key.Space, false);
            acts++;
        } while (game.Figure("act") != 0.0);
        Assert.True(puppets.Count == 0, string.Join("\n", puppets));
        Assert.True(acts > 40);
    }
}
