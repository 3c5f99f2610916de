// A test starts this in a separate process.
Console.WriteLine(TrialsTests.WheelTests.RunOnce());
