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
        HearWorn(Events.Common.SaveMask, mask, Events.Common.SavedMask);
        HearWorn(Events.Common.SaveEar, ear, Events.Common.SavedEar);
        // Hair belongs to one gender, according to its ID ("hair_1_m"). The skin applies to both.
        Hear(Events.Common.SaveHair, (item, match, net) =>
            SaveWorn(hair, item, () => Events.Common.SavedHair.Call(match, net), hair.KeyOf(item[^1..]))
        );
        Hear(Events.Common.SaveSkin, (item, match, net) =>
            SaveWorn(skin, item, () => Events.Common.SavedSkin.Call(match, net), skin.KeyOf("m"), skin.KeyOf("f"))
        );
    }

    void HearWorn(Event<string, string, Guid, uint> asked, CloudText text, Event<string, Guid, uint> saved) =>
        Hear(asked, (letter, item, match, net) => SaveWorn(text, item, () => saved.Call(letter, match, net), text.KeyOf(letter)));

    /// <summary>The character is already wearing the item. After a failure, the event makes it change back to the stored one.</summary>
    void SaveWorn(CloudText text, string item, Action tell, params string[] keys)
    {
        text.Asked = item;
        InTurn(async () =>
        {
            if (await Keep(item, keys))
                text.Value = item;
            if (text.Asked == item)
                tell();
        });
    }

    /// <param name="item">"gen_1_m" or "gen_1_f".</param>
    public void SaveGen(string letter, string item, Guid matchId, uint netID) =>
        InTurn(async () =>
        {
            if (!await Keep(item, gender.KeyOf("")))
                return;
            gender.Value = item;
            Events.Common.SavedGen.Call(letter, matchId, netID);
        });

    /// <summary>Loads another player's gender, which is needed before their clothes.</summary>
    public void GetAllOnlineGenData(string targetPlayFabId, Guid matchId, uint netID) =>
        InTurn(async () =>
        {
            if (await RunScript("getGenData", ("playFabId", targetPlayFabId)) is not { } stored)
                return;
            gender.Value = stored.GetValueOrDefault(gender.KeyOf("")) ?? "gen_1_m";
            Events.Common.SavedGen.Call(genStr, matchId, netID);
        });

    /// <summary>Dresses the player's own character.</summary>
    public void GetAllCharData(Guid matchId, uint netID) =>
        InTurn(async () =>
        {
            var letter = genStr;
            var othersSkin = skin.KeyOf(letter == "m" ? "f" : "m");
            if (await Read("Clothes", [.. worn.Select(text => text.KeyOf(letter)), othersSkin]) is not { } stored)
                return;
            Take(stored, worn, letter);
            // Older data contains the skin for only one gender.
            if (!stored.ContainsKey(skin.KeyOf(letter)) && stored.TryGetValue(othersSkin, out var own))
                skin.Value = own;
            TellWorn(letter, matchId, netID);
        });

    /// <summary>Dresses another player's character. Their gender must have been loaded.</summary>
    public void GetAllOnlineCharData(string targetPlayFabId, Guid matchId, uint netID) =>
        InTurn(async () =>
        {
            var letter = genStr;
            if (await RunScript("getAllCharData", ("playFabId", targetPlayFabId), ("genStr", letter)) is not { } stored)
                return;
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
