using System.Numerics;

namespace TrialsTests;

/// <summary>Ann's car, as her own game and Ben's game have shown it for 20 seconds.</summary>
public class AppearanceComparisonTests
{
    const string Reversing = "had its reversing lights on";
    const string Indicators = "had its left indicators on";

    [Theory]
    [InlineData(4.0, 7.0, 4.6, 7.6, null)] // A normal delay.
    [InlineData(4.0, 4.2, 0.0, 0.0, null)] // May fall between two messages.
    [InlineData(4.0, 7.0, 0.0, 0.0, "At 4.0 s, Ann's car had its reversing lights on, but not in Ben's game")]
    [InlineData(4.0, 7.0, 6.5, 9.5, "At 4.0 s, Ann's car had its reversing lights on, but not in Ben's game")]
    [InlineData(0.0, 0.0, 4.0, 7.0, "At 4.0 s, Ann's car had its reversing lights on only in Ben's game")]
    public void Lamps_must_be_lit_in_both_games(double from, double to, double seenFrom, double seenTo, string? difference) =>
        Expect(
            difference,
            Game(time => (Reversing, time >= from && time < to)),
            Game(time => (Reversing, time >= seenFrom && time < seenTo))
        );

    [Fact]
    public void Lamps_may_blink_out_of_phase_but_not_alone()
    {
        var blinking = Game(static time => (Indicators, time % 1.0 < 0.5));
        Expect(null, blinking, Game(static time => (Indicators, time % 1.0 >= 0.5)));
        Expect("had its left indicators on, but not in Ben's game", blinking, Game(static _ => (Indicators, false)));
    }

    [Theory]
    [InlineData(0.4, 0f, null)]
    [InlineData(0.4, 9f, "At 1.8 s, Ann's car was at (0.0, 0.0, 54.0), but (9.0, 0.0, 54.0) in Ben's game")]
    [InlineData(3.0, 0f, "Ann's car was at")]
    public void Cars_must_take_the_same_way(double delay, float aside, string? difference) =>
        Expect(
            difference,
            Game(static time => ("was at", new Vector3(0f, 0f, 30f * (float)time))),
            Game(time => ("was at", new Vector3(aside, 0f, 30f * (float)Math.Max(time - delay, 0.0))))
        );

    /// <summary>A machine that is busy can't show anything.</summary>
    [Fact]
    public void Nothing_is_compared_while_a_game_stands_still()
    {
        var lit = Game(static time => (Reversing, time is >= 4.0 and < 7.0));
        Appearance[] standing = [.. Game(static _ => (Reversing, false)).Where(static one => one.Time is < 2.5 or > 8.5)];
        Expect(null, lit, standing);
        Assert.DoesNotContain(Reversing, Compare(lit, standing).Missing);
    }

    [Fact]
    public void Everybody_must_be_there_in_both_games()
    {
        Appearance[] car = Game(static _ => (Trait.Presence.Name, true));
        Appearance[] driver = [.. car.Select(static one => one with { Id = 2, IsCar = false })];
        Expect("Ann was there, but not in Ben's game", [.. car, .. driver], car);
    }

    [Fact]
    public void What_never_happened_is_reported()
    {
        var dark = Game(static _ => (Reversing, false));
        Assert.Contains(Reversing, Compare(dark, dark).Missing);
        var lit = Game(static _ => (Reversing, true));
        Assert.DoesNotContain(Reversing, Compare(lit, lit).Missing);
    }

    static Appearance[] Game(Func<double, (string Trait, object Value)> show) =>
        [
            .. Enumerable
                .Range(0, 200)
                .Select(static i => i / 10.0)
                .Select(time => new Appearance(
                    time,
                    Id: 1,
                    IsCar: true,
                    IsOwn: true,
                    IsSimulated: true,
                    IsLate: false,
                    new() { [show(time).Trait] = show(time).Value }
                )),
        ];

    static AppearanceComparison Compare(Appearance[] own, Appearance[] seen) =>
        new(new("Ann", own), new("Ben", [.. seen.Select(static one => one with { IsOwn = false, IsSimulated = false })]));

    static void Expect(string? difference, Appearance[] own, Appearance[] seen)
    {
        var differences = Compare(own, seen).Differences;
        if (difference is null)
            Assert.Empty(differences);
        else
            Assert.Contains(difference, Assert.Single(differences), StringComparison.Ordinal);
    }
}
