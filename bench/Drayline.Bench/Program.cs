using Drayline.Bench;

switch (args.FirstOrDefault())
{
    case "trucks":
        TruckBench.Run();
        break;
    case "player":
        PlayerBench.Run();
        break;
    case "backend":
        await BackendBench.Run();
        break;
    case "screen":
        ScreenBench.Run();
        break;
    default:
        Console.WriteLine("""
            dotnet run -c Release --project bench/Drayline.Bench -- WHAT

              trucks    every truck over the quarter mile, and how long the computer takes for one
              player    reading the documents, signing a player with 60 trucks in, taking in an answer
              backend   logins, purchases and race ends at the local backend, and how many players it bears
              screen    a screen of 300 pictures and 100 texts, without drawing
            """);
        break;
}
