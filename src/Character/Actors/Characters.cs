namespace ZarnCharacter;

/// <summary>Everybody on foot who moves by a <see cref="CharacterMotor"/>, and who of them is the player.</summary>
public static class Characters
{
    static readonly List<Character> all = [];
    static readonly Dictionary<SceneObject, Character> byObject = [];

    /// <summary>This game's own player; nobody while he isn't on foot.</summary>
    public static Character MainPlayer { get; private set; }

    /// <summary>Until then figures are held where they are: the ground may still be coming.</summary>
    public static bool IsWorldStarted { get; set; } = true;
    public static int Count => all.Count;

    /// <summary>Those whose motor is alive, now.</summary>
    public static IEnumerable<Character> AllAlive => all.Where(static one => one.Motor is { IsDestroyed: false, IsAlive: true });

    public static Character Get(int index) => all[index];

    public static Character Get(SceneObject? holder) => holder ? byObject.GetValueOrDefault(holder) : default;

    public static void Register(CharacterMotor motor)
    {
        var character = new Character(motor.SceneObject, motor, motor.GetComponent<BaseActor>());
        byObject[motor.SceneObject] = character;
        if (motor.isPlayer && motor.IsActingHere)
            MainPlayer = character;
        var place = all.FindIndex(one => ReferenceEquals(one.Motor, motor));
        if (place < 0)
            all.Add(character);
        else
            all[place] = character;
    }

    /// <summary>Whose hands drive which figure shows only after the network has spoken.</summary>
    internal static void Follow(CharacterMotor motor)
    {
        var isMain = motor.isPlayer && motor.IsActingHere;
        if (isMain == ReferenceEquals(MainPlayer.Motor, motor))
            return;
        MainPlayer = isMain ? byObject.GetValueOrDefault(motor.SceneObject) : default;
    }

    public static void Unregister(CharacterMotor motor)
    {
        byObject.Remove(motor.SceneObject);
        all.RemoveAll(one => ReferenceEquals(one.Motor, motor));
        if (ReferenceEquals(MainPlayer.Motor, motor))
            MainPlayer = default;
    }
}
