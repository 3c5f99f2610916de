namespace ZarnEngine;

/// <summary>Connection from one patch to an adjacent one: the cells along their common side.</summary>
readonly record struct PatchLink(ushort To, PatchSide Side, byte From, byte Until);
