namespace ZarnContent;

/// <summary>
/// The guards' skills at the three difficulties, tuned with a hundred fights each. Run <c>--benchmark fights</c> after a change.
/// </summary>
public static class Skills
{
    public static readonly FighterSkill Easy = new()
    {
        Damage = 0.6f,
        Error = 5f,
        SurpriseError = 7f,
        Wait = 1.2f,
        CoverWait = 2f,
    };
    public static readonly FighterSkill Medium = new()
    {
        Damage = 0.43f,
        Error = 5f,
        SurpriseError = 6.5f,
        Wait = 1f,
        CoverWait = 1.7f,
        IsTeam = true,
    };
    public static readonly FighterSkill Hard = new()
    {
        Damage = 0.7f,
        Error = 2.4f,
        SurpriseError = 4f,
        Wait = 0.8f,
        CoverWait = 1.5f,
        IsTeam = true,
    };
}
