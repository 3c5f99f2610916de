namespace ZarnEngine;

/// <summary>Names of the 32 layers. A mask has one bit a layer.</summary>
public static class Layers
{
    public const int Default = 0, IgnoreRaycast = 2, Water = 4, Interface = 5;
    /// <summary>What only a map shows.</summary>
    public const int Map = 12;
    public const int All = ~0, AllButMap = ~(1 << Map);

    static readonly string[] Names = new string[32];

    static Layers()
    {
        Array.Fill(Names, "");
        Names[Default] = "Default";
        Names[IgnoreRaycast] = "Ignore Raycast";
        Names[Water] = "Water";
        Names[Interface] = "UI";
        Names[Map] = "Map";
    }

    public static void SetName(int layer, string name) => Names[layer] = name;
    public static string NameOf(int layer) => Names[layer];

    /// <summary>-1 for an unknown name.</summary>
    public static int Number(string name) => name == "" ? -1 : Array.IndexOf(Names, name);

    /// <summary>Unknown names add nothing.</summary>
    public static int Mask(params ReadOnlySpan<string> names)
    {
        var mask = 0;
        foreach (var name in names)
            if (Number(name) is >= 0 and var layer) mask |= 1 << layer;
        return mask;
    }
}
