Console.WriteLine("Varoland");
