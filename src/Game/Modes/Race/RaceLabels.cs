namespace ZarnStudios;

/// <summary>What a race writes over the picture: the count-down and the names of checkpoints.</summary>
public static class RaceLabels
{
    const float CountSize = 260f;

    public static TextLabel CountDown(Transform race)
    {
        var canvas = Kit.Canvas("Count-down", order: 12, takesFocus: false);
        canvas.Transform.SetParent(race);
        var count = Kit.Text(canvas, "3", CountSize, "Count", isBold: true, alignment: TextAlignment.Middle).Sized(1000f, 340f)
            .At(0.5f, 0.5f);
        count.SceneObject.SetActive(false);
        return count;
    }

    /// <summary>A template of its own: each checkpoint gets a copy.</summary>
    public static CheckPointPrefab Checkpoint() => Game.Current.Assets.Load<CheckPointPrefab>(CheckpointAsset)!;

    public const string CheckpointAsset = "Races/Checkpoint label";

    public static CheckPointPrefab MakeCheckpoint() => Game.Current.Scenes.MakeTemplate("Checkpoint label", root =>
        root.AddComponent<CheckPointPrefab>(marker =>
        {
            var canvas = Kit.Canvas("Labels", order: 5, takesFocus: false);
            canvas.Transform.SetParent(root.Transform);
            canvas.SceneObject.SetActive(false);
            marker.child = canvas;
            var plate = Kit.Fill(canvas, "Plate", Palette.BackLow with { A = 0.5f }, Sizes.Radius).Sized(300f, 84f).At(0.5f, 1f, 0f, -120f);
            marker.checkPointTxt = Kit.Text(plate, "CheckPoint", Sizes.Body, "Kind", isBold: true, alignment: TextAlignment.Middle)
                .Sized(280f).At(0.5f, 1f, 0f, -8f);
            marker.distanceTxt = Kit.Text(plate, "", Sizes.Caption, "Distance", alignment: TextAlignment.Middle).Sized(280f)
                .At(0.5f, 0f, 0f, 8f);
        })).GetComponent<CheckPointPrefab>()!;
}
