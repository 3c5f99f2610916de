namespace ZarnCharacter;

/// <summary>What somebody who watches him should be able to tell.</summary>
public enum FighterMood
{
    unaware,
    searching,
    fighting,

    /** <summary>A shot is about to fall.</summary> */aboutToFire,
}
