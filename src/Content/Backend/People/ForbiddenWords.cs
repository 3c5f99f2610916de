namespace ZarnContent;

/// <summary>
/// Words, in all languages of the game, that aren't allowed in names and that chats replace with asterisks. They match only whole words.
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
