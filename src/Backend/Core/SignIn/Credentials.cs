using System.Text.Json.Serialization;

namespace Nimbo;

public enum CredentialType
{
    NONE,
    DEVICE_ID,
    CUSTOM_ID,
    PASSWORD,
    GOOGLE,
    FACEBOOK,
    STEAM,
    APPLE,
    OPEN_ID,
    PLAYSTATION,
}

/// <summary>The data of the last login. Every credential can be read as this base class, to find out its type.</summary>
public class BaseCredential
{
    /// <summary>The only enum that is written as a number.</summary>
    [JsonConverter(typeof(NumberConverter))]
    public CredentialType Type;

    sealed class NumberConverter : JsonConverter<CredentialType>
    {
        public override CredentialType Read(
            ref System.Text.Json.Utf8JsonReader reader,
            Type type,
            System.Text.Json.JsonSerializerOptions options
        ) => (CredentialType)reader.GetInt32();

        public override void Write(
            System.Text.Json.Utf8JsonWriter writer,
            CredentialType value,
            System.Text.Json.JsonSerializerOptions options
        ) => writer.WriteNumberValue((int)value);
    }
}

public sealed class DeviceIDCredential : BaseCredential
{
    public string DeviceID = "";

    public DeviceIDCredential() => Type = CredentialType.DEVICE_ID;
}

public sealed class CustomIDCredential : BaseCredential
{
    public string CustomID = "";

    public CustomIDCredential() => Type = CredentialType.CUSTOM_ID;
}

public sealed class PasswordCredential : BaseCredential
{
    public string Mail = "";
    public string Password = "";
    public string Username = "";

    public PasswordCredential() => Type = CredentialType.PASSWORD;
}

public sealed class GoogleCredential : BaseCredential
{
    public string AuthCode = "";

    public GoogleCredential() => Type = CredentialType.GOOGLE;
}

public sealed class FacebookCredential : BaseCredential
{
    public string AccessToken = "";

    public FacebookCredential() => Type = CredentialType.FACEBOOK;
}

public sealed class SteamCredential : BaseCredential
{
    public string SteamTicket = "";

    public SteamCredential() => Type = CredentialType.STEAM;
}

public sealed class AppleCredential : BaseCredential
{
    public string IdentityToken = "";

    public AppleCredential() => Type = CredentialType.APPLE;
}

public sealed class OpenIDCredential : BaseCredential
{
    public string ConnectionID = "";
    public string IDToken = "";

    public OpenIDCredential() => Type = CredentialType.OPEN_ID;
}

public sealed class PlaystationCredential : BaseCredential
{
    public string AuthCode = "";
    public int? IssuerId;
    public string RedirectUri = "";

    public PlaystationCredential() => Type = CredentialType.PLAYSTATION;
}
