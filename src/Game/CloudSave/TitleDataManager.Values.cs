using Nimbo;

namespace ZarnStudios;

public sealed partial class TitleDataManager
{
    // Handlers of the Saved events must read these values while the event is raised. Afterward, the values may belong to another car.

    readonly CloudText car = new("ccar");

    readonly Dictionary<CarLook, CloudText> looks = CarLook.All.ToDictionary(look => look, look => new CloudText(look.Key));

    readonly Dictionary<UpgradePart, CloudText> levels = UpgradePart.All.ToDictionary(part => part, part => new CloudText(part.Key));

    readonly CloudText nitroFactor = new("nro_mlt", "1");
    readonly CloudText powerFactor = new("pwr_mlt", "1");
    readonly CloudText accelerationFactor = new("acce_mlt", "1");
    readonly CloudText handlingFactor = new("hand_mlt", "1");

    readonly CloudText gender = new("char_gen");
    readonly CloudText skin = new("char_skin");
    readonly CloudText hair = new("char_hair");
    readonly CloudText dress = new("char_dress");
    readonly CloudText pants = new("char_pants");
    readonly CloudText shoe = new("char_shoe");
    readonly CloudText sock = new("char_sock");
    readonly CloudText mask = new("char_mask");
    readonly CloudText ear = new("char_ear");

    readonly CloudText[] factors;
    readonly CloudText[] worn;

    public TitleDataManager()
    {
        factors = [nitroFactor, powerFactor, accelerationFactor, handlingFactor];
        worn = [skin, hair, dress, pants, shoe, sock, mask, ear];
    }

    /// <summary>Item ID of the player's current car.</summary>
    public string currentCar => car.Value;

    /// <summary>Returns the item ID of one of the car's looks.</summary>
    public string StoredItem(CarLook look) => looks[look].Value;

    public string currentBodyColor => StoredItem(CarLook.BodyColor);
    public string currentRimColor => StoredItem(CarLook.WheelColor);
    public string currentDecal => StoredItem(CarLook.Decal);
    public string currentRim => StoredItem(CarLook.Rims);
    public string currentHood => StoredItem(CarLook.Hood);
    public string currentSkirts => StoredItem(CarLook.Skirts);
    public string currentFB => StoredItem(CarLook.FrontBumper);
    public string currentRB => StoredItem(CarLook.RearBumper);
    public string currentWings => StoredItem(CarLook.Wings);

    // Whole numbers as text.
    public string currentENGLVL => levels[UpgradePart.Engine].Value;
    public string currentTIRELVL => levels[UpgradePart.Tires].Value;
    public string currentEXHLVL => levels[UpgradePart.Exhaust].Value;
    public string currentGEARBOXLVL => levels[UpgradePart.Gearbox].Value;
    public string currentNITROLVL => levels[UpgradePart.Nitro].Value;

    /// <summary>A text that isn't a number counts as level 0.</summary>
    public int LevelOf(UpgradePart part) =>
        int.TryParse(levels[part].Value, out var level) ? Math.Clamp(level, 0, UpgradePart.MaxLevel) : 0;

    public string CURRENT_NITRO_MULT_val => nitroFactor.Value;
    public string CURRENT_POWER_MULT_val => powerFactor.Value;
    public string CURRENT_ACCE_MULT_val => accelerationFactor.Value;
    public string CURRENT_HANDLING_MULT_val => handlingFactor.Value;

    /// <summary>"gen_1_m" or "gen_1_f".</summary>
    public string currentCharGen => gender.Value;

    // Item IDs, or "0" if nothing is worn.
    public string currentCharSkin => skin.Value;
    public string currentCharHair => hair.Value;
    public string currentCharDress => dress.Value;
    public string currentCharPants => pants.Value;
    public string currentCharShoe => shoe.Value;
    public string currentCharSock => sock.Value;
    public string currentCharMask => mask.Value;
    public string currentCharEar => ear.Value;

    /// <summary>"m" or "f", for the character that was loaded last.</summary>
    public string genStr => LetterOf(gender.Value);

    static string LetterOf(string genderItem) => genderItem == "gen_1_m" ? "m" : "f";
}
