namespace ZarnStudios;

/// <summary>Helpers for flag enumerations. Defined values are visited in ascending order.</summary>
public static class EnumExtension
{
    /// <summary>Returns whether every defined value that is set in the target is also set here.</summary>
    public static bool Contains<TEnum>(this TEnum from, TEnum targetEnum)
        where TEnum : struct, Enum
    {
        foreach (var value in Enum.GetValues<TEnum>())
            if (targetEnum.HasFlag(value) && !from.HasFlag(value))
                return false;
        return true;
    }

    public static TEnum CommonFlags<TEnum>(this TEnum from, TEnum targetEnum)
        where TEnum : struct, Enum => (TEnum)Enum.ToObject(typeof(TEnum), (int)Bits(from) & (int)Bits(targetEnum));

    /// <summary>Maps each defined value to whether any element has it set.</summary>
    public static Dictionary<TEnum, bool> MapEnumValues<TEnum>(this List<TEnum> targetEnums)
        where TEnum : struct, Enum
    {
        var map = new Dictionary<TEnum, bool>();
        foreach (var value in Enum.GetValues<TEnum>())
            map[value] = targetEnums.Exists(e => e.HasFlag(value));
        return map;
    }

    /// <summary>Returns the names of the single bits that are set.</summary>
    public static List<string> GetFlagNames<TEnum>(this TEnum flags)
        where TEnum : struct, Enum
    {
        var names = new List<string>();
        foreach (var name in Enum.GetNames<TEnum>())
        {
            var value = Enum.Parse<TEnum>(name);
            if (flags.HasFlag(value) && IsSingleBitSet(Bits(value)))
                names.Add(name);
        }
        return names;
    }

    public static bool IsSingleBitSet(long value) => System.Numerics.BitOperations.PopCount((ulong)value) == 1;

    /// <summary>Returns whether this is a single bit that is also part of a defined combination.</summary>
    public static bool IsContainedInOtherFlags<TEnum>(this TEnum flag)
        where TEnum : struct, Enum
    {
        var bit = Bits(flag);
        if (!IsSingleBitSet(bit))
            return false;
        foreach (var value in Enum.GetValues<TEnum>())
            if (Bits(value) is var other && other != bit && (other & bit) != 0 && !IsSingleBitSet(other))
                return true;
        return false;
    }

    public static List<string> GetCastedEnumList<TEnum>(IEnumerable<string> exceptList)
        where TEnum : struct, Enum => [.. Enum.GetNames<TEnum>().Except(exceptList)];

    static long Bits<TEnum>(TEnum value)
        where TEnum : struct, Enum => Convert.ToInt64(value);
}
