using System.Collections;

namespace Nimbo.UI;

public sealed partial class RouletteWindow
{
    /// <summary>Distance to the final position, in canvas units, below which the strip counts as stopped.</summary>
    const float StopDistance = 2f;

    /// <summary>Time to see the prize before the reveal covers the window.</summary>
    const float SecondsToLook = 0.6f;

    /// <summary>Raised when a sector passes the marker. Used for sounds.</summary>
    public static readonly Signal OnSectorPassed = new();

    [Runtime]
    RoulettePosition? won;

    /// <summary>The granted prize while the strip is still moving.</summary>
    [Runtime]
    GrantRewardResult? unrevealed;

    RectTransform View => Scroller.RectOf();

    public void OnSpinClick()
    {
        if (IsAnimationNow || ItemsCount == 0)
            return;
        SpinButton.Interactable = false;
        CurrencyPanel.Instance.Alive()?.Hold(this, true); // Otherwise the amounts would give away the prize.
        var thisRequest = ++latestRequest;
        Roulette.Spin(answer =>
        {
            if (thisRequest != latestRequest)
            {
                RewardReveal.Open(this, answer.RewardResult); // The player has closed the window since.
                return;
            }
            if (answer is not { IsSuccess: true, Position: { } position })
            {
                CurrencyPanel.Instance.Alive()?.Hold(this, false);
                new PopupViewer().ShowFabError(answer.Error!);
                LoadTable();
                return;
            }
            Log.Detail("dropped item " + position.ID);
            table.SpinsLeft--;
            won = position;
            unrevealed = answer.RewardResult;
            StartRoutine(OnSpinAnimation(position.ID));
        });
    }

    void RevealPrize()
    {
        var reward = unrevealed;
        unrevealed = null;
        RewardReveal.Open(this, reward);
    }

    IEnumerator OnSpinAnimation(string id)
    {
        IsAnimationNow = true;
        ShowSpinsLeft();
        RefillFromVisibleSectors();
        var firstIndex = CachePositions.FindIndex(position => position.ID == id);
        var step = RouletteSlot.Width + Scroller.GetContentSpace();
        var traveled = 0f;
        yield return null;

        while (ItemsCount + Scroller.PoolIndex - 1 < AnimationCircleCount * ItemsCount + firstIndex)
        {
            ScrollBy(Time.UnscaledDelta * AnimationSpeed);
            yield return null;
        }

        // The prize is now in slot ItemsCount - 1. The sectors repeat along the strip, so the last slot shows the prize, too. After a long
        // frame, the strip may already have moved on by a few slots.
        var last = CacheSlots.FindLast(slot => slot.GetComponent<RouletteSlot>()!.ID == id) ?? Scroller.GetLastViewObject();
        Scroller.PushForward(4);
        Game.Current.Interface.Refresh();
        while (DistanceOf(last) is var distance && MathF.Abs(distance) > StopDistance)
        {
            ScrollBy(distance * Math.Clamp(Time.UnscaledDelta * AnimationSpeed * 0.001f, 0f, 1f));
            yield return null;
        }
        ScrollBy(DistanceOf(last));
        last.GetComponent<RouletteSlot>()!.Activate();
        yield return Wait.RealSeconds(SecondsToLook);
        IsAnimationNow = false;
        ShowSpinsLeft();
        RevealPrize();
        CurrencyPanel.Instance.Alive()?.Hold(this, false); // The reveal keeps the amounts frozen now.

        void ScrollBy(float delta)
        {
            Scroller.SetPosition(Scroller.GetPositionX() - delta);
            var before = traveled;
            traveled += delta;
            if ((int)(before / step) != (int)(traveled / step))
                OnSectorPassed.Invoke();
        }
    }

    /// <summary>Refills the strip, starting with the sectors in view, so that nothing jumps.</summary>
    void RefillFromVisibleSectors()
    {
        var left = View.LocalMin.X;
        var seen = CacheSlots.Find(slot => EdgeOf(slot) + RouletteSlot.Width > left);
        var first = seen is null ? 0 : table.Positions.IndexOf(seen.GetComponent<RouletteSlot>()!.Position);
        var offset = seen is null ? 0f : EdgeOf(seen);
        FillStrip(Math.Max(first, 0));
        Game.Current.Interface.Refresh();
        Scroller.SetPosition(Scroller.GetPositionX() + offset - EdgeOf(CacheSlots[0]));

        float EdgeOf(SceneObject slot) => MiddleOf(slot) - RouletteSlot.Width / 2f;
    }

    /// <summary>Returns the distance from the marker to the slot's center, positive to the right.</summary>
    float DistanceOf(SceneObject slot) => MiddleOf(slot) - (View.LocalMin.X + View.LocalMax.X) / 2f;

    float MiddleOf(SceneObject slot)
    {
        var rect = (RectTransform)slot.Transform;
        return View.InverseTransformPoint(rect.TransformPoint(new((rect.LocalMin + rect.LocalMax) / 2f, 0f))).X;
    }

    /// <summary>
    /// Publishes figures for scripts, such as the sector chosen by the service and the one at the marker, which must match.
    /// </summary>
    void OfferFigures()
    {
        const float near = 3f;
        Game.Current.NamedValues.Offer("wheelGives", this, () => IndexOf(won?.ID));
        Game.Current.NamedValues.Offer("wheelShows", this, () =>
            IndexOf(CacheSlots.Find(slot => slot.ActiveSelf && MathF.Abs(DistanceOf(slot)) <= near)?.GetComponent<RouletteSlot>()!.ID)
        );
        Game.Current.NamedValues.Offer("wheelTurns", this, () => IsAnimationNow ? 1 : 0);

        int IndexOf(string? id) => table.Positions.FindIndex(position => position.ID == id);
    }
}
