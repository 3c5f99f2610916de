namespace Nimbo;

/// <summary>Base of every class that designers fill with data of their own.</summary>
public abstract class NimboBaseCustomData;
