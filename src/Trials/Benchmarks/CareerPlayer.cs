namespace ZarnTrials;

/// <param name="DoesTasksEvery">So many days.</param>
sealed record CareerPlayer(string Name, int WinsOutOfTen, int DoesTasksEvery);
