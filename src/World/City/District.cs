namespace ZarnWorld;

/// <summary>A part of the city with a face of its own.</summary>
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
