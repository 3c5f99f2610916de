namespace Nimbo;

public sealed class ProfileEventContainer;
public sealed class ClanEventContainer;
