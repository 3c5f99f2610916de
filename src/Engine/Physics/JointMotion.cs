namespace ZarnEngine;

public enum JointMotion
{
    Locked,
    Limited,
    Free,
}
