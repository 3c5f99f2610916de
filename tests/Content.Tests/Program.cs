// Started by a test in a process of its own.
Console.WriteLine(ContentTests.Wheels.WheelTests.RunOnce());
