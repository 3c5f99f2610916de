using System.Globalization;
using System.Numerics;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace ZarnCharacter.Graph;

/// <summary>Reads and writes values, in the shortest form that is clear in their context.</summary>
static class ValueText
{
    public static JsonNode? Write(in Value value, ValueType expected, Names names)
    {
        if (value.ID != 0)
            return names.Reference(value.ID);
        switch (value.Type)
        {
            case ValueType.Unknown:
                return null;
            case ValueType.Float when float.IsFinite(value.Float):
                return value.Float;
            case ValueType.Boolean:
                return value.Bool;
            case ValueType.Vector2:
                return new JsonArray(value.Vector.X, value.Vector.Y);
            case ValueType.Vector3:
                return new JsonArray(value.Vector.X, value.Vector.Y, value.Vector.Z);
            case ValueType.Array:
                var elements = new JsonArray();
                foreach (ref readonly var element in value.Elements)
                    elements.Add(Write(element, value.SubType, names));
                return new JsonObject { [nameof(ValueType.Array)] = elements, ["of"] = value.SubType.ToString() };
        }
        var text = value.Type switch
        {
            ValueType.SceneObject or ValueType.SoundClip => value.Object ? AddressOf(value.Object) : null,
            ValueType.Text => value.Text ?? "",
            ValueType.Weapon => value.Weapon.ToString(),
            ValueType.Float => value.Float.ToString(CultureInfo.InvariantCulture),
            _ => value.ToString(),
        };
        var isShort = value.Type == expected && value.Type != ValueType.Float && text?.StartsWith('=') != true;
        return isShort ? text : new JsonObject { [value.Type.ToString()] = text };
    }

    static string AddressOf(EngineObject thing) =>
        Game.Current.Assets.AddressOf(thing)
        ?? throw new InvalidOperationException($"\"{thing.Name}\" is an object of a scene: only assets can be stored");

    public static Value Read(JsonNode? node, ValueType expected, Names names)
    {
        switch (node)
        {
            case null:
                return expected is ValueType.SceneObject or ValueType.SoundClip ? Value.Empty(expected) : default;
            case JsonArray { Count: 2 } pair:
                return new(pair[0]!.GetValue<float>(), pair[1]!.GetValue<float>());
            case JsonArray { Count: 3 } three:
                return new(new Vector3(three[0]!.GetValue<float>(), three[1]!.GetValue<float>(), three[2]!.GetValue<float>()));
            case JsonObject named when named[nameof(ValueType.Array)] is JsonArray list:
                var kind = Enum.Parse<ValueType>(named["of"]!.GetValue<string>());
                return new([.. list.Select(element => Read(element, kind, names))], list.Count, kind);
            case JsonObject named when named.Count == 1 && Enum.TryParse<ValueType>(named.First().Key, out var type):
                return Parse(named.First().Value?.GetValue<string>(), type);
            case JsonValue single when single.GetValueKind() == JsonValueKind.Number:
                return new(single.GetValue<float>());
            case JsonValue single when single.GetValueKind() is JsonValueKind.True or JsonValueKind.False:
                return new(single.GetValue<bool>());
            case JsonValue single when single.GetValueKind() == JsonValueKind.String:
                var text = single.GetValue<string>();
                return text.StartsWith('=') ? new Value { ID = names.FindVariable(text[1..]) } : Parse(text, expected);
            default:
                throw new FormatException($"\"{node.ToJsonString()}\" isn't a value");
        }
    }

    static Value Parse(string? text, ValueType type) =>
        type switch
        {
            ValueType.Float => new(float.Parse(text!, CultureInfo.InvariantCulture)),
            ValueType.SceneObject => text is null ? Value.Empty(type) : new(Load<SceneObject>(text)),
            ValueType.SoundClip => text is null ? Value.Empty(type) : new(Load<AudioClip>(text)),
            ValueType.RelativeDirection => new(Enum.Parse<Direction>(text!)),
            ValueType.Speed => new(Enum.Parse<CharacterSpeed>(text!)),
            ValueType.Facing => new(Enum.Parse<CharacterFacing>(text!)),
            ValueType.Team => new(Enum.Parse<ActorTeam>(text!)),
            ValueType.Weapon => new(Enum.Parse<WeaponType>(text!)),
            ValueType.Text or ValueType.Unknown => new(text ?? ""),
            _ => throw new FormatException($"\"{text}\" isn't a {type}"),
        };

    static T Load<T>(string address)
        where T : class => Game.Current.Assets.Load<T>(address) ?? throw new FormatException($"there is no asset \"{address}\"");
}
