namespace ZarnDesktop;

/// <summary>The player's language by its two letters, as the system's settings give it: "tr" for "tr_TR.UTF-8".</summary>
static class SystemLanguage
{
    public static string Code
    {
        get
        {
            foreach (var variable in (string[])["LC_ALL", "LC_MESSAGES", "LANG"])
                if (Environment.GetEnvironmentVariable(variable) is { Length: >= 2 } value) return value[..2].ToLowerInvariant();
            return "en";
        }
    }
}
