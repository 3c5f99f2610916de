namespace ZarnNetwork;

/// <summary>Marks a record that games send to each other as a message of its own.</summary>
public interface INetworkRecord;
