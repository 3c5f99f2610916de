using System.Collections;
using Nimbo.Core;

namespace Nimbo.UI;

/// <summary>The road of levels. Each has a slot of its own: what was hung onto a neighbour stays right.</summary>
public sealed class BattlePassScroller : PreloadScroller<BattlePassLevelInfo>
{
    public override float DeltaToPreload => 0.7f;

    /// <summary>Before the first spawn.</summary>
    public void SetPoolCount(int count) => PoolCount = count;

    /// <summary>Where it still has to go to.</summary>
    [Runtime]
    float? wanted;

    /// <summary>A share of the way, once it is shown and its layout stands.</summary>
    public void SetScrollPosition(float position)
    {
        wanted = position;
        if (SceneObject.ActiveInHierarchy)
            StartRoutine(Scrolled());
    }

    protected override void OnEnabled()
    {
        if (wanted is not null)
            StartRoutine(Scrolled());
    }

    IEnumerator Scrolled()
    {
        yield return Wait.EndOfFrame;
        if (wanted is not { } position)
            yield break;
        wanted = null;
        if (Direction == ScrollerSide.VERTICAL)
            Scroll.NormalizedPosition = Scroll.NormalizedPosition with { Y = position };
        if (Direction == ScrollerSide.HORISONTAL)
            Scroll.NormalizedPosition = Scroll.NormalizedPosition with { X = position };
    }
}

public sealed class BattlePassBankScroller : PreloadScroller<BattlePassBankLevel>
{
    public override float DeltaToPreload => 0.7f;
}

public sealed class BattlePassTasksScroller : PreloadScroller<NimboProfileTask>
{
    public override float DeltaToPreload => 0.7f;
}

public sealed class TicketScroller : PreloadScroller<TicketUIRequest>
{
    public override float DeltaToPreload => 0.7f;
}
