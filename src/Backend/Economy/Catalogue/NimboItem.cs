namespace Nimbo;

/// <summary>An item of the catalogue.</summary>
public partial class NimboItem;
