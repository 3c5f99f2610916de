namespace Nimbo.UI;

/// <summary>Keeps the player from pressing the wrong row of a list that changes by itself, like that of a <see cref="LivePage"/>.</summary>
static class LiveRow
{
    /// <summary>
    /// Call this before a row shows an entry. If the row has shown another one until now, clicks on it don't count for a moment, because
    /// the player may be pressing that one.
    /// </summary>
    public static void BeginEntry(Component row, string shownID, string nextID)
    {
        if (shownID != "" && shownID != nextID)
            IgnoreClicks(row);
    }

    /// <summary>
    /// Call this after an action on an entry. Hides the row if the entry is gone, and reloads the page: if the service has refused, others
    /// have acted first.
    /// </summary>
    public static void EndAction(Component row, bool isGone)
    {
        if (row.IsDestroyed || row.GetComponentInParent<LivePage>() is not { } page)
            return;
        if (isGone)
        {
            row.SceneObject.SetActive(false);
            IgnoreClicks(row.Transform.Parent!); // The rows below move up.
        }
        page.Reload();
    }

    static void IgnoreClicks(Component rows)
    {
        foreach (var button in rows.GetComponentsInChildren<Button>())
            button.IgnoreClicks();
    }
}
