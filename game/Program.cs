Console.WriteLine("Nine Lanterns");
