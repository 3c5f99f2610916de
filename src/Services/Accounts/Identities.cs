using Nimbo;

namespace ZarnServices;

/// <summary>Identities that players can sign in with instead of a password.</summary>
sealed class Identities(Database database)
{
    public const string Device = "device";
    public const string Google = "google";
    public const string Steam = "steam";
    public const string Facebook = "facebook";
    public const string Apple = "apple";

    public string? PlayerOf(string provider, string secret) =>
        database.Text($"SELECT player FROM identities WHERE provider = {provider} AND hash = {Sessions.Hash(secret)}");

    public bool Has(string player, string provider) =>
        database.Number($"SELECT COUNT(*) FROM identities WHERE player = {player} AND provider = {provider}") > 0;

    public bool HasAny(string provider) => database.Number($"SELECT EXISTS (SELECT 1 FROM identities WHERE provider = {provider})") > 0;

    public void Remove(string player, string provider) =>
        database.Execute($"DELETE FROM identities WHERE player = {player} AND provider = {provider}");

    public void Add(string provider, string secret, string player)
    {
        if (secret.Length == 0)
            throw new Refusal("The sign-in is incomplete.", ErrorCode.INVALID_INPUT);
        if (PlayerOf(provider, secret) is { } owner && owner != player)
            throw new Refusal("That sign-in belongs to another account.");
        database.Execute(
            $"INSERT OR IGNORE INTO identities (provider, hash, player) VALUES ({provider}, {Sessions.Hash(secret)}, {player})"
        );
    }
}
