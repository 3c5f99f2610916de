namespace ZarnWorld;

/// <summary>A part of the city with its own character.</summary>
public enum District
{
    OldTown,
    Center,
    Docks,
    Hill,
    Works,
    Beach,
    Estate,
}
