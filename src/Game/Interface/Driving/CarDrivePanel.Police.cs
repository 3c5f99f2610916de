using System.Numerics;
using static ZarnStudios.GamePlayManager;

namespace ZarnStudios;

public sealed partial class CarDrivePanel
{
    /// <summary>Metres from the nearest police car within which the player is being caught.</summary>
    public const float CatchDistance = 12f;
    /// <summary>A bar this low counts as empty.</summary>
    const float AlmostEmpty = 0.03f;

    /// <summary>Of the bars, a second, by the mission's difficulty.</summary>
    static readonly (float Busted, float Evade)[] ChaseSpeeds = [(0.12f, 0.05f), (0.16f, 0.04f), (0.25f, 0.03f)];

    [Authored] public SceneObject storyPanel = null!;
    /// <summary>Caught, and escaped.</summary>
    [Authored] public Image leftFillBarImage = null!, rightFillBarImage = null!;
    /// <summary>The story's trigger sets them.</summary>
    [Runtime] public Transform[] policeCars = [];
    [Runtime] bool isCaught;

    void StepChase()
    {
        if (GamePlayManager.Mode != GameModeEnum.story || !CurrentCar || policeCars.Length == 0) return;
        var difficulty = StoryModeManager.Instance.Alive()?.tmpStoryDiff ?? 0;
        var (busted, evade) = ChaseSpeeds[Math.Clamp(difficulty, 0, ChaseSpeeds.Length - 1)];
        var (caught, free) = (leftFillBarImage, rightFillBarImage);
        if (FindClosestPolice() < CatchDistance)
        {
            if (free.FillAmount <= AlmostEmpty) caught.FillAmount += busted * Time.Delta;
            free.FillAmount -= busted * Time.Delta;
        }
        else
        {
            caught.FillAmount -= evade * Time.Delta;
            if (caught.FillAmount <= AlmostEmpty) free.FillAmount += evade * Time.Delta;
        }
        if (caught.FillAmount >= 1f == isCaught) return;
        isCaught = !isCaught;
        if (isCaught) StoryModeManager.Instance!.End(won: false);
    }

    /// <summary>Another mission begins: nobody is after him.</summary>
    public void ForgetChase()
    {
        policeCars = [];
        (leftFillBarImage.FillAmount, rightFillBarImage.FillAmount, isCaught) = (0f, 0f, false);
    }

    void OfferChase()
    {
        var figures = Game.Current.Figures;
        figures.Offer("caught", this, () => leftFillBarImage.FillAmount);
        figures.Offer("evaded", this, () => rightFillBarImage.FillAmount);
        figures.Offer("policeMetres", this, () => CurrentCar && policeCars.Length > 0 ? FindClosestPolice() : 0f);
    }

    public float FindClosestPolice()
    {
        var closest = float.PositiveInfinity;
        foreach (var police in policeCars)
            if (police) closest = MathF.Min(closest, Vector3.Distance(police.Position, CurrentCar!.Transform.Position));
        return closest;
    }

    void BuildChase(Component all)
    {
        var plate = Kit.Fill(all, "Police chase", Palette.BackLow with { A = 0.6f }, Sizes.Radius).Sized(960f, 96f).At(0.5f, 1f, 0f, -16f);
        var area = Kit.Area(plate, "Bars").Sized(900f, 68f).At(0.5f, 0.5f);
        storyPanel = plate.SceneObject;
        leftFillBarImage = Bar("BUSTED", Palette.Bad, 0f);
        rightFillBarImage = Bar("EVADED", Palette.Good, 1f);

        Image Bar(string title, Color color, float side)
        {
            Kit.Text(area, title, Sizes.Caption, title, isBold: true, color: color).At(side, 1f);
            var bar = Kit.ProgressBar(area, 0f, color, title + " bar");
            bar.Transform.Parent!.GetComponent<Image>()!.Sized(430f, 20f).At(side, 0f);
            return bar;
        }
    }
}
