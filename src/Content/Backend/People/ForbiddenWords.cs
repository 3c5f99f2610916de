namespace ZarnContent;

/// <summary>
/// What nobody may be called, and what chats show as stars. Whole words only, in the languages of the game; those that
/// also mean something harmless aren't here.
/// </summary>
static class ForbiddenWords
{
    public static List<string> All =>
        [
            "fuck",
            "fucker",
            "fucking",
            "motherfucker",
            "shit",
            "bullshit",
            "asshole",
            "bitch",
            "cunt",
            "whore",
            "slut",
            "wanker",
            "faggot",
            "nigger",
            "siktir",
            "sikerim",
            "orospu",
            "amcık",
            "yarrak",
            "pezevenk",
            "ibne",
            "caralho",
            "porra",
            "puta",
            "buceta",
            "foder",
            "merda",
            "viado",
            "arrombado",
        ];
}
