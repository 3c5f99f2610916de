namespace ZarnStudios;

public sealed partial class TitleDataManager
{
    void HearCharacter()
    {
        Hear(Events.Common.SaveGen, SaveGen);
        HearWorn(Events.Common.SaveDress, dress, Events.Common.SavedDress);
        HearWorn(Events.Common.SavePants, pants, Events.Common.SavedPants);
        HearWorn(Events.Common.SaveShoe, shoe, Events.Common.SavedShoe);
        HearWorn(Events.Common.SaveSock, sock, Events.Common.SavedSock);
        HearSave(Events.Common.SaveMask, mask, Events.Common.SavedMask);
        HearSave(Events.Common.SaveEar, ear, Events.Common.SavedEar);
        // Hair belongs to a man or a woman by its id ("hair_1_m"), a skin to whoever the player is now.
        Hear(Events.Common.SaveHair, (item, match, net) =>
            SaveBody(hair, item[^1..], item, () => Events.Common.SavedHair.Call(match, net)));
        Hear(Events.Common.SaveSkin, (item, match, net) =>
            SaveBody(skin, genStr, item, () => Events.Common.SavedSkin.Call(match, net)));
    }

    void HearWorn(Event<string, string, Guid, uint> asked, CloudText text, Event<string, Guid, uint> saved) =>
        Hear(asked, (letter, item, match, net) => InTurn(() => Save(text, letter, item, match, net, saved)));

    void SaveBody(CloudText text, string letter, string item, Action tell) => InTurn(async () =>
    {
        if (!await Keep(text.KeyOf(letter), item)) return;
        text.Value = item;
        tell();
    });

    /// <param name="item">"gen_1_m" or "gen_1_f".</param>
    public void SaveGen(string letter, string item, Guid matchId, uint netID) => InTurn(async () =>
    {
        if (!await Keep(gender.KeyOf(""), item)) return;
        gender.Value = item;
        Events.Common.SavedGen.Call(letter, matchId, netID);
    });

    /// <summary>Whether a player is a man or a woman; comes before his clothes.</summary>
    public void GetAllOnlineGenData(string targetPlayFabId, Guid matchId, uint netID) => InTurn(async () =>
    {
        if (await RunScript("getGenData", ("playFabId", targetPlayFabId)) is not { } stored) return;
        gender.Value = stored.GetValueOrDefault(gender.KeyOf("")) ?? "gen_1_m";
        Events.Common.SavedGen.Call(genStr, matchId, netID);
    });

    /// <summary>Dresses the player's own character.</summary>
    public void GetAllCharData(Guid matchId, uint netID) => InTurn(async () =>
    {
        var letter = genStr;
        if (await Read("Clothes", [.. worn.Select(text => text.KeyOf(letter))]) is not { } stored) return;
        Take(stored, worn, letter);
        TellWorn(letter, matchId, netID);
    });

    /// <summary>Dresses another player's character, after his gender was loaded.</summary>
    public void GetAllOnlineCharData(string targetPlayFabId, Guid matchId, uint netID) => InTurn(async () =>
    {
        var letter = genStr;
        if (await RunScript("getAllCharData", ("playFabId", targetPlayFabId), ("genStr", letter)) is not { } stored) return;
        Take(stored, worn, "");
        TellWorn(letter, matchId, netID);
    });

    static void TellWorn(string letter, Guid matchId, uint netID)
    {
        Events.Common.SavedSkin.Call(matchId, netID);
        Events.Common.SavedHair.Call(matchId, netID);
        Events.Common.SavedDress.Call(letter, matchId, netID);
        Events.Common.SavedPants.Call(letter, matchId, netID);
        Events.Common.SavedShoe.Call(letter, matchId, netID);
        Events.Common.SavedSock.Call(letter, matchId, netID);
        Events.Common.SavedMask.Call(letter, matchId, netID);
        Events.Common.SavedEar.Call(letter, matchId, netID);
    }
}
