namespace ZarnEngine;

/// <summary>
/// Remembers where widgets lost the focus because they were covered, hidden, or destroyed. The focus continues at the latest of these places
/// that still has something to focus.
/// </summary>
sealed class FocusHistory
{
    /// <summary>The latest last. Each area has one at most.</summary>
    readonly List<FocusPlace> places = [];

    public void Add(Selectable widget)
    {
        var place = new FocusPlace(widget);
        places.RemoveAll(other => ReferenceEquals(other.Area, place.Area));
        places.Add(place);
    }

    /// <summary>Returns the place at which the focus continues, or null on a new page.</summary>
    public FocusPlace? FindLatest(List<Selectable> focusable) => places.FindLast(place => place.FindTarget(focusable) is not null);

    /// <summary>
    /// Returns the widget that had the focus when the player left this page for another one, or null on a new page. Forgets the pages that
    /// the player has opened since then.
    /// </summary>
    public Selectable? ReturnTo(Component page)
    {
        var index = places.FindLastIndex(place =>
            place.Widget is { IsInteractable: true } widget && widget.Transform.IsChildOf(page.Transform)
        );
        if (index < 0)
            return null;
        var widget = places[index].Widget;
        places.RemoveRange(index, places.Count - index);
        return widget;
    }

    /// <summary>Updates the places after a widget was disabled, alone or with its page.</summary>
    public void OnDisabled(Selectable widget)
    {
        foreach (var place in places)
            place.OnDisabled(widget);
    }

    /// <summary>Forgets the places on the visible page, because the player has moved on from there.</summary>
    public void ForgetVisible(InterfaceState state)
    {
        if (places.TrueForAll(static place => place.HasClosed))
            return;
        var focusable = state.Focusable().ToList();
        places.RemoveAll(place => place.FindTarget(focusable) is not null);
    }

    /// <summary>Forgets the places on destroyed pages, so that these don't stay in memory. Call this once per frame.</summary>
    public void ForgetDestroyed() => places.RemoveAll(static place => !place.Area);
}
