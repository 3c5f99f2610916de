namespace ZarnWorld;

/// <summary>All that people can do so far.</summary>
public static class HumanMotions
{
    /// <summary>Metres a second.</summary>
    public const string Speed = "Speed";
    public const string Sits = "Sits";

    public static readonly AnimatorController Controller = Make();

    static AnimatorController Make()
    {
        var stand = new AnimatorState("Stand", new StandingMotion());
        return new(new AnimatorLayer("Body", stand));
    }
}
