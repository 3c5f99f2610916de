namespace ZarnEngine;

[Flags]
enum ComponentState
{
    None = 0,
    Created = 1,

    /// <summary>OnEnabled has run and OnDisabled hasn't yet.</summary>
    On = 2,

    Started = 4,

    /// <summary>
    /// The component's resources have been released. This must happen only once, but a component can be destroyed on its own and then again
    /// with its object.
    /// </summary>
    Released = 8,

    /// <summary>The state in which a component receives step and frame calls.</summary>
    Running = Created | On | Started,
}
