namespace ZarnStudios;

public sealed partial class TitleDataManager
{
    // Handlers of the Saved events read these while the event is raised: afterwards they may belong to another car.

    readonly CloudText car = new("ccar");

    readonly CloudText bodyColor = new("cbc"), rimColor = new("crc"), decal = new("dcl"), rim = new("cur"), hood = new("ch"),
        skirts = new("csk"), frontBumper = new("crFB"), rearBumper = new("crRB"), wings = new("cwrwn");

    readonly CloudText engine = new("eng"), tires = new("tire"), exhaust = new("exh"), gearbox = new("grb"), nitro = new("ntr");

    readonly CloudText nitroFactor = new("nro_mlt", "1"), powerFactor = new("pwr_mlt", "1"), accelerationFactor = new("acce_mlt", "1"),
        handlingFactor = new("hand_mlt", "1");

    readonly CloudText gender = new("char_gen"), skin = new("char_skin"), hair = new("char_hair"), dress = new("char_dress"),
        pants = new("char_pants"), shoe = new("char_shoe"), sock = new("char_sock"), mask = new("char_mask"), ear = new("char_ear");

    readonly CarLook[] looks;
    readonly CloudText[] levels, factors, worn;

    public TitleDataManager()
    {
        looks =
        [
            new(bodyColor, "bd_clr_0_", Events.Common.SavedBodyColor),
            new(rim, "rim_0_", Events.Common.SavedRim),
            new(rimColor, "wl_clr_0_", Events.Common.SavedRimColor),
            new(decal, "dcl_0_", Events.Common.SavedDecal),
            new(hood, "hd_0_", Events.Common.SavedHood),
            new(skirts, "skt_0_", Events.Common.SavedSkirts),
            new(frontBumper, "fr_bm_0_", Events.Common.SavedFB),
            new(rearBumper, "rr_bm_0_", Events.Common.SavedRB),
            new(wings, "rr_wn_0_", Events.Common.SavedWings),
        ];
        levels = [engine, tires, exhaust, nitro, gearbox];
        factors = [nitroFactor, powerFactor, accelerationFactor, handlingFactor];
        worn = [skin, hair, dress, pants, shoe, sock, mask, ear];
    }

    /// <summary>The item id of the car that the player drives.</summary>
    public string currentCar => car.Value;

    // Item ids.
    public string currentBodyColor => bodyColor.Value;
    public string currentRimColor => rimColor.Value;
    public string currentDecal => decal.Value;
    public string currentRim => rim.Value;
    public string currentHood => hood.Value;
    public string currentSkirts => skirts.Value;
    public string currentFB => frontBumper.Value;
    public string currentRB => rearBumper.Value;
    public string currentWings => wings.Value;

    // Whole numbers.
    public string currentENGLVL => engine.Value;
    public string currentTIRELVL => tires.Value;
    public string currentEXHLVL => exhaust.Value;
    public string currentGEARBOXLVL => gearbox.Value;
    public string currentNITROLVL => nitro.Value;

    public string CURRENT_NITRO_MULT_val => nitroFactor.Value;
    public string CURRENT_POWER_MULT_val => powerFactor.Value;
    public string CURRENT_ACCE_MULT_val => accelerationFactor.Value;
    public string CURRENT_HANDLING_MULT_val => handlingFactor.Value;

    /// <summary>"gen_1_m" or "gen_1_f"; the other item ids of the character are "0" where nothing is worn.</summary>
    public string currentCharGen => gender.Value;
    public string currentCharSkin => skin.Value;
    public string currentCharHair => hair.Value;
    public string currentCharDress => dress.Value;
    public string currentCharPants => pants.Value;
    public string currentCharShoe => shoe.Value;
    public string currentCharSock => sock.Value;
    public string currentCharMask => mask.Value;
    public string currentCharEar => ear.Value;

    /// <summary>"m" or "f", of the character loaded last.</summary>
    public string genStr => LetterOf(gender.Value);

    static string LetterOf(string genderItem) => genderItem == "gen_1_m" ? "m" : "f";
}
