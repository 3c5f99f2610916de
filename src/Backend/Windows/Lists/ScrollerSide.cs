namespace Nimbo.Core;

public enum ScrollerSide
{
    VERTICAL = 0,
    HORISONTAL = 1,
    NONE = 2,
}
