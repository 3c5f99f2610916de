namespace ZarnContent;

/// <summary>
/// Words that aren't allowed in names, and that chats replace with asterisks. They only match whole words, in all languages of the game.
/// Words that can also be harmless aren't included.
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
