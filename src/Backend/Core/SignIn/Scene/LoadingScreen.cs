using System.Numerics;
using Nimbo.UI;

namespace Nimbo;

/// <summary>A spinner with a percentage that rises for one second, then stays just below 100%.</summary>
public sealed class LoadingScreen : Component
{
    public Transform? CircleTransform;

    /// <summary>In degrees per second.</summary>
    public float AnimationSpeed = 180f;

    public TextLabel? text;
    public TextLabel? percentText;
    public Image? percentBar;

    [Runtime]
    float time;

    protected override void OnStart()
    {
        var level = Game.Current.Preferences.GetInt("tutorial_level");
        if (level is not (8 or 12))
            return;
        Log.Detail($"fadeDataPanel : {(level == 8 ? 8 : 13)}");
        new PopupViewer().ShowLoadingFadePopup();
    }

    protected override void OnLateFrame()
    {
        if (!CircleTransform)
            return;
        CircleTransform.LocalRotation *= Quaternion.CreateFromAxisAngle(
            Vector3.UnitZ,
            float.DegreesToRadians(-AnimationSpeed * Time.Delta)
        );
        time += Time.Delta;
        if (time >= 1f)
            return;
        if (percentBar)
            percentBar.FillAmount = time;
        if (percentText)
            percentText.Say("{0}%", (int)(time * 100f));
    }
}
