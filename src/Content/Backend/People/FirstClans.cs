using Nimbo;
using ZarnServices;

namespace ZarnContent;

/// <summary>Clans that exist from the beginning.</summary>
static class FirstClans
{
    public static List<ClanSetup> All =>
        [
            Clan(
                "Early Apex",
                "We turn in too soon, and we're proud of it. Everybody is welcome.",
                ClanVisibility.OPEN,
                18,
                21_000,
                Badge(1, 0, 3, 1, 7, 10),
                "eng21",
                "eng22",
                "tr21",
                "tr21",
                "exh21"
            ),
            Clan(
                "Harbor Lights",
                "Port Ardin after dark. Share your parts, share your lines.",
                ClanVisibility.OPEN,
                14,
                15_500,
                Badge(3, 5, 6, 2, 2, 9),
                "gr21",
                "gr22",
                "tr31",
                "nr21"
            ),
            Clan(
                "Gravel Choir",
                "You'll hear us before you see us. Redstone, sideways, together.",
                ClanVisibility.OPEN,
                11,
                9_800,
                Badge(5, 1, 8, 3, 12, 9),
                "tr21",
                "tr22",
                "tr31",
                "exh22"
            ),
            Clan(
                "Summit Seven",
                "Kaltmoor regulars. Ask first, then brake late.",
                ClanVisibility.BY_REQUEST,
                16,
                26_000,
                Badge(2, 6, 4, 9, 5, 0),
                "eng31",
                "eng32",
                "gr31",
                "nr31"
            ),
            Clan(
                "The Second Gear",
                "Slow in, slow out. We have tea.",
                ClanVisibility.BY_REQUEST,
                8,
                5_200,
                Badge(7, 3, 1, 9, 10, 2),
                "eng21",
                "gr21"
            ),
            Clan(
                "Paper Winners",
                "On paper we win everything.",
                ClanVisibility.BY_REQUEST,
                6,
                3_100,
                Badge(8, 9, 9, 10, 15, 4),
                "exh21",
                "nr21",
                "nr22"
            ),
        ];

    static ClanSetup Clan(
        string name,
        string description,
        ClanVisibility visibility,
        int members,
        int experience,
        ClanAvatarInfo badge,
        params string[] chest
    ) => new(name, description, visibility, badge, members, experience, chest);

    /// <summary>Creates a badge from three layers, each with the index of a color in the clans' palette.</summary>
    static ClanAvatarInfo Badge(int shield, int shieldColor, int pattern, int patternColor, int emblem, int emblemColor) =>
        new()
        {
            ComplexBackground = new() { AvatarID = $"shield{shield}", ColorID = shieldColor },
            ComplexForeground = new() { AvatarID = $"pattern{pattern}", ColorID = patternColor },
            ComplexEmblem = new() { AvatarID = $"emblem{emblem}", ColorID = emblemColor },
        };
}
