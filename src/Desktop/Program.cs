Console.WriteLine("Drayline");
