namespace ZarnWorld;

/// <summary>A part of the city with its own character.</summary>
public enum District
{
    OldTown,
    Centre,
    Docks,
    Hill,
    Works,
    Beach,
    Estate,
}
