namespace ZarnEngine;

public enum CameraBackground
{
    Sky,
    Color,

    /** <summary>What earlier cameras drew stays.</summary> */Nothing,
}
