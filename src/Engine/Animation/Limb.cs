/*
 * Names the four limb ends, numbered 0 to 3 in this order.
 */
namespace ZarnEngine;

public enum Limb
{
    LeftHand,
    RightHand,
    LeftFoot,
    RightFoot,
}
