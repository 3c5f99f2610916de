namespace EngineTests;

public class MaterialTests
{
    [Fact]
    public void A_renderer_paints_its_own_copy_and_leaves_the_shared_material_to_the_others()
    {
        using var game = new TestGame();
        var shared = new Material("Paint") { Color = Color.White };
        var first = new SceneObject("First").AddComponent<MeshRenderer>(r => r.SharedMaterial = shared);
        var second = new SceneObject("Second").AddComponent<MeshRenderer>(r => r.SharedMaterial = shared);

        first.Material!.Color = Color.Red;
        var copy = SceneObject.Instantiate(first.SceneObject).GetComponent<MeshRenderer>()!;
        copy.Material!.SetColor("_BaseColor", Color.Blue);

        Assert.Equal((Color.Red, Color.White, Color.Blue), (first.Material.Color, second.SharedMaterial!.Color, copy.Material.Color));
        Assert.Equal(("Paint (Instance)", "Paint", "Paint (Instance)"), (first.Material.Name, shared.Name, copy.Material.Name));
    }
}
