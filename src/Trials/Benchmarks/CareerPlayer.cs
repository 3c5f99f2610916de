namespace ZarnTrials;

/// <param name="DoesTasksEvery">Interval between days with daily tasks, in days.</param>
sealed record CareerPlayer(string Name, int WinsOutOfTen, int DoesTasksEvery);
