using System.Numerics;
using ZarnContent;
using ZarnTrials;
using ZarnWindow;

namespace WindowTests;

public class SurfaceSpecksTests
{
    /// <summary>
    /// A speck is a tiny sample of one kind of surface, drawn in advance so that the graphics driver builds its shader. Without a speck,
    /// the game stutters when such a surface first appears.
    /// </summary>
    [Theory]
    [InlineData("city")]
    [InlineData("race-watch")]
    [InlineData("place-old-town")]
    [InlineData("place-market")]
    [InlineData("fight")]
    public void Each_kind_of_surface_has_a_speck(string scene)
    {
        using var game = new TestGame();
        AllAssets.Register(game.Game);
        AllTrials.Register(game.Game);
        game.Game.Scenes.Load(scene);
        game.Seconds(2f);

        var specks = SurfaceSpecks.All.Select(static speck => PipelineOf(speck.Material)).ToHashSet();
        var materials = SceneObject
            .FindAll<MeshRenderer>(includeInactive: true)
            .SelectMany(static one => one.SharedMaterials)
            .OfType<Material>()
            .Distinct()
            .ToList();
        Assert.NotEmpty(materials);
        Assert.Empty(
            materials.Where(one => !specks.Contains(PipelineOf(one))).Select(static one => $"{one.Name}: {PipelineOf(one)}").Distinct()
        );
    }

    static (SurfaceSwitches, bool IsAdded, (bool Repeats, bool HasMipmaps, bool HasPowersOfTwo)?) PipelineOf(Material material) =>
        (
            SurfaceSwitchesOfMaterials.Of(material),
            material.Kind == SurfaceKind.Additive,
            material.Texture is PictureTexture picture
                ? (picture.Repeats, picture.HasMipmaps, BitOperations.IsPow2(picture.Width) && BitOperations.IsPow2(picture.Height))
                : null
        );
}
