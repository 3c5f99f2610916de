namespace GameTests.Framework;

public sealed class StoryLocksTests
{
    [Theory]
    [InlineData(1, 0, "1m 2e")]
    [InlineData(2, 1, "2h 3m")]
    [InlineData(1, 2, "")]
    [InlineData(3, 0, "3m")]
    [InlineData(3, 1, "3h")]
    public void A_win_opens_the_next_difficulty_and_the_next_mission(int mission, int difficulty, string opens) =>
        Assert.Equal(
            opens,
            string.Join(' ', StoryLocks.OpenedBy(mission, difficulty, missions: 3).Select(static one => one.Mission + one.Letter))
        );
}
