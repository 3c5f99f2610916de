using Nimbo;

namespace ZarnServices;

sealed record Clan(
    string Id,
    string Name,
    string Description,
    ClanVisibility Visibility,
    ClanAvatarInfo? Badge,
    Dictionary<string, string> Data,
    int Experience
);
