namespace NetworkTests;

public sealed class ValueTests
{
    enum Kind : byte
    {
        None,
        Some,
    }

    struct Inner
    {
        public int Number;
        public string? Text;
    }

    struct Outer
    {
        public Kind Kind;
        public Guid Id;
        public Inner[]? Inners;
        public DateTime Time;
    }

    static byte[] Bytes<T>(T value)
    {
        var writer = new NetworkWriter();
        Form<T>.Write(writer, value);
        return writer.Written.ToArray();
    }

    static T Read<T>(byte[] bytes)
    {
        var reader = new NetworkReader();
        reader.Open(bytes, 0, bytes.Length);
        return Form<T>.Read(reader);
    }

    [Theory]
    [InlineData(26, "34")]
    [InlineData(-1, "01")]
    [InlineData(121, "F102")]
    [InlineData(1144, "F90000")]
    [InlineData(33912, "FAF00801")]
    [InlineData(int.MinValue, "FBFFFFFFFF")]
    public void Small_numbers_take_fewer_bytes(int number, string bytes)
    {
        Assert.Equal(bytes, Convert.ToHexString(Bytes(number)));
        Assert.Equal(number, Read<int>(Convert.FromHexString(bytes)));
    }

    [Fact]
    public void Records_survive_serialization_and_null_differs_from_empty()
    {
        var sent = new Outer
        {
            Kind = Kind.Some,
            Id = Guid.NewGuid(),
            Inners = [new() { Number = 7, Text = "Ünal" }, new() { Text = "" }, new()],
            Time = new(2026, 6, 1, 12, 0, 0, DateTimeKind.Utc),
        };
        var come = Read<Outer>(Bytes(sent));
        Assert.Equal((sent.Kind, sent.Id, sent.Time), (come.Kind, come.Id, come.Time));
        Assert.Equal(sent.Inners, come.Inners!);
        Assert.Equal("00", Convert.ToHexString(Bytes<Inner[]?>(null)));
        Assert.Equal("01", Convert.ToHexString(Bytes<Inner[]?>([])));
        Assert.Contains("65534", Assert.Throws<ArgumentException>(() => Bytes(new string('x', 65535))).Message);
    }

    /// <summary>
    /// Truncated data is rejected. So is a length that exceeds the remaining data, before any memory is allocated for it.
    /// </summary>
    [Fact]
    public void Bad_data_is_noticed()
    {
        var whole = Bytes(new Outer { Inners = [new() { Text = "abc" }] });
        for (var length = 0; length < whole.Length; length++)
            Assert.Throws<BadDataException>(() => Read<Outer>(whole[..length]));
        Assert.Throws<BadDataException>(() => Read<Inner[]>([0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0x7F]));
        Assert.Throws<BadDataException>(() => Read<string>([3, 0, 0xC3, 0x28]));
    }
}
