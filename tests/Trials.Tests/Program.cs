// Started by a test in a process of its own.
Console.WriteLine(TrialsTests.WheelTests.RunOnce());
