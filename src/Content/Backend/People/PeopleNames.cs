namespace ZarnContent;

/// <summary>Whom the game plays. Their numbers are their places here, so new ones go to the end, and nobody leaves.</summary>
static class PeopleNames
{
    public static List<string> All =>
    [
        "Apex_Ayla", "BoostKing", "CornerCutter", "DriftDeniz", "EmreGT", "FullThrottle", "GripLab", "HandbrakeHana",
        "InsideLine", "JokerLap", "KerbHopper", "LateBraker", "MidnightMert", "NitroNur", "Oversteer88", "PolePosition",
        "QuickShift", "RedlineRuya", "SlickSelin", "TorqueTolga", "UndersteerUfuk", "V8Volkan", "WetSetup", "XtraLap",
        "YellowFlag", "ZeroLift", "Camber_Can", "DustyDefne", "HairpinHakan", "TurboTulay",

        "Mika_P", "tomas71", "Ines.R", "Kaja", "old_spanner", "Bruno_V", "lenka", "Sid Vale", "Marlow Marie", "pitlane_pete",
        "Yuna", "gravelgus", "Tilda", "RoxanaK", "Second Gear Sam", "Ottoline", "jansen44", "Petra Pan", "EasyRider_Elif", "nils",
        "Kaltmoor Kai", "Frida.Fast", "Dario", "mechanic_mo", "Suki", "Leftfoot Leo", "Branka", "tiny_toe", "Quarry Queen", "Aksel",
        "Noor", "BrakeLate_Bea", "Rafa_19", "Clutch Clara", "ivo", "Sunday Driver", "Zeynep_Z", "Hugo Hill", "Mandarin", "DocDiesel",
        "Anouk", "Levente", "GhostLap", "Pernille", "sideways_siri", "Ardin Arlo", "Tomek", "Lug Nut", "Imke", "Fabio_F",
        "Katya", "RainTyre", "Bosse", "Mirela", "tunnel_vision", "Oskar77", "Dalia", "ParkingPro", "Viggo", "Selma_S",
        "Box Box Bob", "Ewa", "Ramon", "Paddock Pia", "kuba_k", "Third Place", "Alva", "Gearbox Gil", "Marta", "HalfThrottle",
        "Teo", "Rosa Ritter", "jukka", "Blue Flag", "Nadia", "Corsin", "warmup_lap", "Ylva", "Piston Paul", "Esra",
        "Milan_M", "Greta G", "sparkplug", "Jonna", "Cem_C", "Armco Anna", "Rune", "Lila", "FinalCorner", "Zora",
    ];
}
