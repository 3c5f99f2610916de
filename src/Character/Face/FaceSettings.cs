namespace ZarnCharacter;

/// <summary>An expression: how much of each of a face's shapes, 0..1, in the order that all faces have them.</summary>
public sealed class FaceSettings
{
    public const int Shapes = 10;

    public float A,
        Angry,
        CloseEyes,
        E,
        M,
        Aim,
        AngryMouth,
        Happy,
        HappyEyes,
        O;

    public float this[int shape] =>
        shape switch
        {
            0 => A,
            1 => Angry,
            2 => CloseEyes,
            3 => E,
            4 => M,
            5 => Aim,
            6 => AngryMouth,
            7 => Happy,
            8 => HappyEyes,
            _ => O,
        };
}
