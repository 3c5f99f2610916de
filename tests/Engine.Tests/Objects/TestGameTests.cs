namespace EngineTests.Objects;

public class TestGameTests
{
    [Fact]
    public void A_failing_test_says_why_before_the_errors_of_the_log()
    {
        var shown = Assert.ThrowsAny<Exception>(static () =>
        {
            using var game = new TestGame();
            Log.Error("The first error, told in more than fifty letters, is there to its very end.");
            Assert.Fail("This is why.");
        });
        Assert.Equal(
            """
            This is why.
            The game has logged errors:
            The first error, told in more than fifty letters, is there to its very end.
            """,
            shown.Message
        );
    }
}
