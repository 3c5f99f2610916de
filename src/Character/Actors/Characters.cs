namespace ZarnCharacter;

/// <summary>Registry of all characters that move with a <see cref="CharacterMotor"/>, including the local player's.</summary>
public static class Characters
{
    static readonly List<Character> all = [];
    static readonly Dictionary<SceneObject, Character> byObject = [];

    /// <summary>The local player's character; the default value while the player isn't on foot.</summary>
    public static Character MainPlayer { get; private set; }

    /// <summary>Whether the world is ready. Until then, characters are held in place, because the ground may still be missing.</summary>
    public static bool IsWorldStarted { get; set; } = true;

    public static int Count => all.Count;

    /// <summary>Characters that are alive at the moment.</summary>
    public static IEnumerable<Character> AllAlive => all.Where(static one => one.Motor is { IsDestroyed: false, IsAlive: true });

    public static Character Get(int index) => all[index];

    public static Character Get(SceneObject? holder) => holder ? byObject.GetValueOrDefault(holder) : default;

    public static void Register(CharacterMotor motor)
    {
        var character = new Character(motor.SceneObject, motor, motor.GetComponent<BaseActor>());
        byObject[motor.SceneObject] = character;
        if (motor.isPlayer && motor.IsControlledHere)
            MainPlayer = character;
        var index = all.FindIndex(one => ReferenceEquals(one.Motor, motor));
        if (index < 0)
            all.Add(character);
        else
            all[index] = character;
    }

    /// <summary>Updates <see cref="MainPlayer"/>. The network reports who controls a character only after its registration.</summary>
    internal static void UpdateMainPlayer(CharacterMotor motor)
    {
        var isMain = motor.isPlayer && motor.IsControlledHere;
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
