/*
 * Reads, advances and resets the tasks of the player's current clan, which is why no call takes a
 * clan ID.
 */
namespace Nimbo;

/// <summary>Tasks that all clan members work on together.</summary>
public interface IClanTasks
{
    void GetTasksForClan(Action<NimboGetTasksForClanResult>? result);
    void AddTaskPoint(string taskID, Action<NimboModifyClanTaskPointsResult>? result);
    void AddTaskPoints(string taskID, int points, Action<NimboModifyClanTaskPointsResult>? result);
    void ResetTasksForClan(Action<NimboGetTasksForClanResult>? result);
}
