namespace ZarnEngine;

[Flags]
enum ComponentState
{
    None = 0,
    Created = 1,

    /// <summary>OnEnabled has run and OnDisabled hasn't yet.</summary>
    On = 2,
    Started = 4,

    /// <summary>Its end is over: a component can be destroyed by itself and once more with its object.</summary>
    Gone = 8,

    /// <summary>What a component needs to get step and frame calls.</summary>
    Running = Created | On | Started,
}
