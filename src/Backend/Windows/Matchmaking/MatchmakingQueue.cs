using Nimbo.Core;

namespace Nimbo.UI;

/// <summary>A queue's row. Pressing it starts the search for a match.</summary>
public sealed class MatchmakingQueue : Component, IScrollableItem<NimboMatchmakingQueue>
{
    /// <summary>Some queues only match players with the same value, so all players send this one.</summary>
    const string SharedValue = "val";

    const int DifferenceValues = 5;

    [Authored]
    public TextLabel TeamLabel = null!;

    [Authored]
    public TextLabel CountLabel = null!;

    [Authored]
    public TextLabel NameLabel = null!;

    [Runtime]
    public IMatchmaking Matchmaking { get; private set; } = null!;

    [Runtime]
    public NimboMatchmakingQueue? Queue { get; private set; }

    [Runtime]
    public MatchmakingPrefabs Prefabs { get; private set; } = null!;

    protected override void OnCreated()
    {
        Matchmaking = NimboModule.Get<NimboMatchmakingModule>();
        Prefabs = NimboScriptable.Get<MatchmakingPrefabs>();
    }

    public void Display(NimboMatchmakingQueue queue)
    {
        Queue = queue;
        CountLabel.Text = queue.PlayersCount.ToString();
        TeamLabel.Say(queue.Mode.ToString());
        NameLabel.Say(queue.QueueName);
    }

    /// <summary>Starts the search. The loading pop-up prevents the player from starting a second one.</summary>
    public void StartMatchmaking()
    {
        var popups = new PopupViewer();
        popups.ShowLoadingPopup();
        Matchmaking.FindMatch(
            new()
            {
                QueueName = Queue!.QueueName,
                StringEqualityValue = SharedValue,
                DifferenceValue = Game.Random.Next(DifferenceValues),
            },
            answer =>
            {
                popups.HideLoadingPopup();
                if (!answer.IsSuccess)
                {
                    popups.ShowFabError(answer.Error!);
                    return;
                }
                UIView.HideWindow(Prefabs.MatchmakingWindow);
                UIView.ShowWindow(Prefabs.WaitOpponentWindow).GetComponent<WaitOpponent>()!.SetQueue(answer.Queue!);
            }
        );
    }

    internal static void Build(RectTransform root)
    {
        root.Sized(0f, 92f);
        var ground = Kit.Card(root, "Ground").Filling();
        var line = Kit.Row(ground, "Line", 16f).Filling(28f, 0f, 28f, 0f);
        line.FillsAcross = false;
        var name = Kit.Text(line, "", 32f, "Queue", isBold: true).Sized(0f, 48f).Growing();
        name.Wraps = false;
        name.MinFontSize = 18f;
        var mode = Kit.Caption(line, "", "Mode").Sized(160f, 34f);
        mode.Wraps = false;
        mode.MinFontSize = 14f;
        mode.Alignment = TextAlignment.Right;
        Kit.Icon(line, Icons.People, 34f, Palette.Muted);
        var count = Kit.Text(line, "", Sizes.Body, "Players", isBold: true).Sized(40f, 40f);
        Kit.Icon(line, Icons.Right, 26f, Palette.Muted);
        var row = root.SceneObject.AddComponent<MatchmakingQueue>(q => (q.TeamLabel, q.CountLabel, q.NameLabel) = (mode, count, name));
        Kit.Clickable(ground).Calls(row, nameof(StartMatchmaking));
    }
}
