Console.WriteLine("Drayline backend");
