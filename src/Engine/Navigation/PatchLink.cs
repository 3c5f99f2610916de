namespace ZarnEngine;

/// <summary>The way from one patch into its neighbour: the cells along the side that both share.</summary>
readonly record struct PatchLink(ushort To, PatchSide Side, byte From, byte Until);
