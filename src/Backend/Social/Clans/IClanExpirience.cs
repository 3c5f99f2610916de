/*
 * Adds experience to a clan and reads its level, both answered with level data.
 */
namespace Nimbo;

public interface IClanExpirience
{
    void AddExpirienceToClan(string clanID, int expToAdd, Action<NimboLevelDataResult>? result);
    void GetClanLevelDetail(string clanID, Action<NimboLevelDataResult>? result);
}
