using System.Reflection;

namespace ZarnEngine.Tests;

public class LayersTests
{
    [Fact]
    public void No_number_and_no_name_stands_twice()
    {
        var layers = typeof(Layers)
            .GetFields(BindingFlags.Public | BindingFlags.Static)
            .Where(static field => field.IsLiteral && !field.Name.StartsWith("All"))
            .Select(static field => (int)field.GetRawConstantValue()!)
            .ToArray();
        Assert.Distinct(layers);
        Assert.Distinct(layers.Select(Layers.NameOf));
        Assert.DoesNotContain("", layers.Select(Layers.NameOf));
        Assert.All(layers, static layer => Assert.Equal(layer, Layers.Number(Layers.NameOf(layer))));
    }
}
