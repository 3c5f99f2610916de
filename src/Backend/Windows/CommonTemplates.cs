namespace Nimbo.UI;

/// <summary>Templates that many windows share.</summary>
public static class CommonTemplates
{
    public static CommonPrefabs Make()
    {
        var scenes = Game.Current.Scenes;
        return new()
        {
            Canvas = scenes.MakeWindowTemplate("Canvas", static root => root.SceneObject.AddComponent<Canvas>()),
            SimpleIcon = scenes.MakeWindowTemplate("Tile", SimpleIcon.Build),
        };
    }
}
