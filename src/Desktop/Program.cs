Console.WriteLine("The game starts here.");
