using System.Numerics;
using Rigwork.AI;

namespace ZarnStudios;

/// <remarks>The camera of the full-screen map, which shows the whole city or track.</remarks>
public sealed partial class GPCameraManager
{
    /// <summary>Size of arrows and signs on the screen, relative to the minimap.</summary>
    const float MarkSize = 0.42f;

    /// <summary>Window size that the map was fitted to.</summary>
    [Runtime]
    (int Width, int Height) fitted;

    /// <summary>Whether the map fills the screen.</summary>
    public bool IsMapOpen => mapCamera.SceneObject.ActiveSelf;

    void HearMap()
    {
        Hear(Events.UIGamePlay.GameMapButtonClicked, GameMapButtonClicked);
        Hear(Events.UIGamePlay.GameMapBackButtonClicked, HideMap);
    }

    void GameMapButtonClicked()
    {
        mapCamera.SceneObject.SetActive(true);
        mapCamera.Transform.SetPositionAndRotation(minimapCamera.Transform.Position, minimapCamera.Transform.Rotation);
        FitMap();
    }

    void HideMap()
    {
        mapCamera.SceneObject.SetActive(false);
        MapMark.SizeAll(1f);
    }

    /// <summary>Fits the map again after the player has resized the window.</summary>
    protected override void OnFrame()
    {
        if (IsMapOpen && fitted != (Screen.Width, Screen.Height))
            FitMap();
    }

    void FitMap()
    {
        fitted = (Screen.Width, Screen.Height);
        if (GP_Environment.Instance)
            FitCity();
        else if (PathManager.Instance.Alive()?.AIPath.Alive() is { Awaken: true } track)
            FitTrack(track);
        // In narrow windows, the marks shrink with the map, like the rest of the interface.
        const float wide = 16f / 9f;
        var shownHeight = mapCamera.OrthographicSize * MathF.Min(mapCamera.Aspect / wide, 1f);
        MapMark.SizeAll(MathF.Max(shownHeight / minimapCamera.OrthographicSize * MarkSize, 1f));
    }

    /// <summary>Shows the whole city with north up, and leaves room for the legend even in a narrow window.</summary>
    void FitCity()
    {
        const float height = 800f;
        const float margin = 1.04f;
        const float shareOfWidth = 0.72f;
        var area = CityMapSheet.Area;
        mapCamera.Transform.EulerAngles = new(90f, 0f, 0f);
        mapCamera.OrthographicSize = margin * 0.5f * MathF.Max(area.Size.Z, area.Size.X / (shareOfWidth * mapCamera.Aspect));
        mapCamera.Transform.Position = area.Center + Vector3.UnitY * height;
    }

    /// <summary>Turns the map so that the longer side of the track is horizontal. Leaves room for the player's position and time.</summary>
    void FitTrack(VehicleAIPath track)
    {
        const float margin = 1.75f;
        const float height = 300f;
        var area = new Bounds(track.GetSpacedPoint(0).Curve.position, default);
        for (var i = 1; i < track.SpacedPointsCount; i++)
            area.Encapsulate(track.GetSpacedPoint(i).Curve.position);
        var (width, depth) = (area.Size.X, area.Size.Z);
        mapCamera.Transform.EulerAngles = new(90f, depth > width ? 90f : 0f, 0f);
        mapCamera.OrthographicSize = margin * 0.5f * MathF.Max(MathF.Min(width, depth), MathF.Max(width, depth) / mapCamera.Aspect);
        mapCamera.Transform.Position = area.Center + Vector3.UnitY * height;
    }
}
