using System.Buffers.Binary;
using System.Security.Cryptography;

namespace ZarnNetwork;

/// <summary>
/// Encrypts what one line carries and notices whatever was changed, sent again or put in by others. The keys come from the
/// server's known key and from fresh ones of both sides.
/// </summary>
sealed class Seal : IDisposable
{
    /// <summary>Before and behind each sealed piece: its number, and what proves it.</summary>
    public const int CounterBytes = 8,
        ProofBytes = 16,
        Added = CounterBytes + ProofBytes;
    const int KeyBytes = 32,
        NonceBytes = 12;

    const int NameBytes = 26;

    static readonly byte[] Sample = MakeSample();

    readonly AesGcm own,
        others;
    byte[] buffer = new byte[1024];
    ulong sent,
        lastOrdered,
        lastLoose;

    Seal(byte[] own, byte[] others) => (this.own, this.others) = (new(own, ProofBytes), new(others, ProofBytes));

    public static Seal OfServer(ECDiffieHellman known, ECDiffieHellman fresh, byte[] client)
    {
        using var other = Import(client);
        var (toClient, toServer) = Derive(
            known.DeriveRawSecretAgreement(other.PublicKey),
            fresh.DeriveRawSecretAgreement(other.PublicKey),
            client,
            fresh.ExportSubjectPublicKeyInfo()
        );
        return new(toClient, toServer);
    }

    public static Seal OfClient(ECDiffieHellman fresh, byte[] known, byte[] server)
    {
        using var knownKey = Import(known);
        using var freshKey = Import(server);
        var (toClient, toServer) = Derive(
            fresh.DeriveRawSecretAgreement(knownKey.PublicKey),
            fresh.DeriveRawSecretAgreement(freshKey.PublicKey),
            fresh.ExportSubjectPublicKeyInfo(),
            server
        );
        return new(toServer, toClient);
    }

    public static ECDiffieHellman FreshKey() => ECDiffieHellman.Create(ECCurve.NamedCurves.nistP256);

    static byte[] MakeSample()
    {
        using var key = FreshKey();
        return key.ExportSubjectPublicKeyInfo();
    }

    /// <summary>
    /// Keys begin with their curve's name. Those of another are refused before they cost anything: as long as the right
    /// ones, they share no secret with them.
    /// </summary>
    public static bool IsOfCurve(ReadOnlySpan<byte> key) => key.Length == Sample.Length && key.StartsWith(Sample.AsSpan(0, NameBytes));

    static ECDiffieHellman Import(byte[] key)
    {
        if (!IsOfCurve(key))
            throw new BadDataException("That is no key.");
        var made = ECDiffieHellman.Create();
        try
        {
            made.ImportSubjectPublicKeyInfo(key, out _);
            return made;
        }
        catch (CryptographicException)
        {
            made.Dispose();
            throw new BadDataException("That is no key.");
        }
    }

    static (byte[] ToClient, byte[] ToServer) Derive(byte[] known, byte[] fresh, byte[] client, byte[] server)
    {
        byte[] secret = [.. known, .. fresh],
            salt = [.. client, .. server];
        return (
            HKDF.DeriveKey(HashAlgorithmName.SHA256, secret, KeyBytes, salt, "to the client"u8.ToArray()),
            HKDF.DeriveKey(HashAlgorithmName.SHA256, secret, KeyBytes, salt, "to the server"u8.ToArray())
        );
    }

    /// <summary>Valid until the next call.</summary>
    public ReadOnlySpan<byte> Close(ReadOnlySpan<byte> plain, bool isLoose)
    {
        var length = plain.Length + Added;
        if (buffer.Length < length)
            buffer = new byte[length * 2];
        var whole = buffer.AsSpan(0, length);
        BinaryPrimitives.WriteUInt64LittleEndian(whole, ++sent);
        Span<byte> nonce = stackalloc byte[NonceBytes];
        whole[..CounterBytes].CopyTo(nonce);
        own.Encrypt(nonce, plain, whole[CounterBytes..^ProofBytes], whole[^ProofBytes..], Kind(isLoose));
        return whole;
    }

    /// <summary>False for what didn't come from the other end, or came before.</summary>
    public bool TryOpen(ReadOnlySpan<byte> whole, bool isLoose, NetworkWriter into)
    {
        if (whole.Length < Added)
            return false;
        var counter = BinaryPrimitives.ReadUInt64LittleEndian(whole);
        if (counter <= (isLoose ? lastLoose : lastOrdered))
            return false;
        Span<byte> nonce = stackalloc byte[NonceBytes];
        whole[..CounterBytes].CopyTo(nonce);
        var length = whole.Length - Added;
        if (buffer.Length < length)
            buffer = new byte[length * 2];
        try
        {
            others.Decrypt(nonce, whole[CounterBytes..^ProofBytes], whole[^ProofBytes..], buffer.AsSpan(0, length), Kind(isLoose));
        }
        catch (AuthenticationTagMismatchException)
        {
            return false;
        }
        if (isLoose)
            lastLoose = counter;
        else
            lastOrdered = counter;
        into.Write(buffer.AsSpan(0, length));
        return true;
    }

    static ReadOnlySpan<byte> Kind(bool isLoose) => isLoose ? "loose"u8 : "ordered"u8;

    public void Dispose()
    {
        own.Dispose();
        others.Dispose();
    }
}
