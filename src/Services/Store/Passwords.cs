using System.Security.Cryptography;

namespace ZarnServices;

static class Passwords
{
    const int Rounds = 210_000;
    const int Size = 32;

    /// <summary>Returns "rounds.salt.hash".</summary>
    public static string Protect(string password)
    {
        var salt = RandomNumberGenerator.GetBytes(16);
        return $"{Rounds}.{Convert.ToHexString(salt)}.{Convert.ToHexString(Derive(password, salt, Rounds))}";
    }

    public static bool Matches(string password, string kept)
    {
        if (kept.Split('.') is not [var rounds, var salt, var hash])
            return false;
        return CryptographicOperations.FixedTimeEquals(
            Derive(password, Convert.FromHexString(salt), int.Parse(rounds)),
            Convert.FromHexString(hash)
        );
    }

    static byte[] Derive(string password, byte[] salt, int rounds) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, rounds, HashAlgorithmName.SHA512, Size);
}
