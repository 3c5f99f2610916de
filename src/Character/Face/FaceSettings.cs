namespace ZarnCharacter;

/// <summary>A facial expression: the weights of the face's blend shapes, 0 to 1, in the order in which all faces define them.</summary>
public sealed class FaceSettings
{
    public const int Shapes = 10;

    public float A;
    public float Angry;
    public float CloseEyes;
    public float E;
    public float M;
    public float Aim;
    public float AngryMouth;
    public float Happy;
    public float HappyEyes;
    public float O;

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
