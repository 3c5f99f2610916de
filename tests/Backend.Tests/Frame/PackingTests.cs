using System.Buffers.Binary;
using Nimbo;

namespace ZarnTests;

public class PackingTests
{
    [Theory]
    [InlineData("", 0)]
    [InlineData("é", 2)]
    [InlineData("""{"Name":"Ayşe 🏁"}""", 21)]
    public void Packed_text_begins_with_its_length_in_UTF8_and_comes_back_whole(string text, int length)
    {
        var packed = Compressor.Compress(text);
        Assert.Equal(length, BinaryPrimitives.ReadInt32LittleEndian(Convert.FromBase64String(packed)));
        Assert.Equal(text, Compressor.Decompress(packed));
        Assert.Equal(text.Length > 0, Compressor.LooksCompressed(packed));
    }

    [Fact]
    public void The_prefix_decides_the_length_but_not_beyond_what_gzip_can_hold()
    {
        Assert.Equal("abc", Unpack(3));
        Assert.Equal("abcdef\0\0", Unpack(8));
        Assert.Throws<FormatException>(() => Unpack(-1));
        Assert.Throws<FormatException>(() => Unpack(2_000_000_000));
        Assert.ThrowsAny<Exception>(() => Compressor.Decompress("{}"));

        static string Unpack(int length)
        {
            var bytes = Convert.FromBase64String(Compressor.Compress("abcdef"));
            BinaryPrimitives.WriteInt32LittleEndian(bytes, length);
            return Compressor.Decompress(Convert.ToBase64String(bytes));
        }
    }

    [Fact]
    public void Json_keeps_the_order_of_declaration_names_enumerations_and_takes_null_as_absent()
    {
        Assert.Equal(
            """{"ProfileID":"A1","Request":"GLOBAL","MaxCount":100,"Category":"x"}""",
            JsonPlugin.ToJson(
                new FunctionGetNotificationsRequest
                {
                    ProfileID = "A1",
                    Request = NotificationRequest.GLOBAL,
                    MaxCount = 100,
                    Category = "x",
                }
            )
        );
        var read = JsonPlugin.FromJson<NimboNotification>(
            """{"Title":null,"Target":"global","CreatedDate":"2026-05-07T21:30:00+03:00","New":1}"""
        );
        Assert.Equal(
            ("", NotificationTarget.GLOBAL, new DateTime(2026, 5, 7, 18, 30, 0, DateTimeKind.Utc)),
            (read.Title, read.Target, read.CreatedDate)
        );
        Assert.Single(JsonPlugin.FromJson<ChatConfigData>("{\"Sti\u0441kers\":[{\"ID\":\"gg\"}]}").Stickers!);
    }

    [Fact]
    public void A_sent_notification_carries_its_own_data_plain_and_packed()
    {
        var template = new ProfileNotificationTemplate { CustomData = new Invitation { Track = "harbour" } };
        template.PrepareCustomData();
        Assert.Contains("\"CustomData\":{\"Track\":\"harbour\"}", JsonPlugin.ToJson(template));
        Assert.Equal("harbour", NimboNotification.FromProfileTemplate(template).GetCustomData<Invitation>()!.Track);
    }

    public sealed class Invitation : NimboNotificationCustomData
    {
        public string Track = "";
    }

    [Fact]
    public void One_value_that_does_not_fit_costs_only_itself()
    {
        var catalog = JsonPlugin
            .FromAnswer<GetCatalogItemsResult>("""{"Catalog":[{"ItemId":"a","Tags":7,"DisplayName":"A"},"rubbish",{"ItemId":"b"}]}""")
            .Catalog;
        Assert.Equal([("a", "A"), ("b", "")], catalog.Select(item => (item.ItemId, item.DisplayName)));
    }
}
