namespace ZarnEngine;

public enum LightmapMode
{
    NonDirectional,
    CombinedDirectional,
}
