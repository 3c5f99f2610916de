namespace Nimbo;

public enum DropBehavior { ALWAYS, BY_CHANGE }

public sealed class NimboLootboxTable { public Dictionary<string, LootBoxEntity>? LootBoxDropTable; }
public sealed class LootBoxEntity { public string ItemID = ""; public bool TimerLocked; public int LockSeconds; }
