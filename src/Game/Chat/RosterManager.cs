namespace ZarnStudios;

/// <summary>Lists the participants of the lobby's channel.</summary>
public sealed class RosterManager : Component
{
    [Authored]
    public SceneObject rosterItemPrefab = null!;

    [Authored]
    public Transform Rows = null!;

    /// <summary>Number of visitors so far, including those who have left.</summary>
    [Authored]
    public TextLabel countText = null!;

    [Runtime]
    readonly List<RosterItem> m_RosterObjects = [];

    [Runtime]
    readonly HashSet<string> visitors = [];

    static IVoiceChat? Chat => Game.Current.Outside.VoiceChat;

    protected override void OnEnabled()
    {
        if (Chat is not { } chat)
            return;
        chat.ParticipantAdded += OnParticipantAdded;
        chat.ParticipantRemoved += OnParticipantRemoved;
        chat.ChannelLeft += ClearAllRosters;
        foreach (var participant in chat.ActiveChannels.Values.SelectMany(static channel => channel))
            OnParticipantAdded(participant);
    }

    protected override void OnDisabled()
    {
        ClearAllRosters("");
        if (Chat is not { } chat)
            return;
        chat.ParticipantAdded -= OnParticipantAdded;
        chat.ParticipantRemoved -= OnParticipantRemoved;
        chat.ChannelLeft -= ClearAllRosters;
    }

    void OnParticipantAdded(ChatParticipant participant)
    {
        var row = SceneObject.Instantiate(rosterItemPrefab, Rows).GetComponent<RosterItem>()!;
        row.SetupRosterItem(participant);
        m_RosterObjects.Add(row);
        visitors.Add(participant.Id);
        countText.Say("Visitors so far: {0}", visitors.Count);
    }

    void OnParticipantRemoved(ChatParticipant participant)
    {
        if (m_RosterObjects.Find(row => row.Participant == participant) is not { } row)
            return;
        m_RosterObjects.Remove(row);
        Destroy(row.SceneObject);
    }

    void ClearAllRosters(string channel)
    {
        foreach (var row in m_RosterObjects)
            Destroy(row.SceneObject);
        m_RosterObjects.Clear();
    }
}
