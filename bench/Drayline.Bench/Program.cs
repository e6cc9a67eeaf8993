/*
 * Picks one bench by the first argument and runs it, reading later arguments by position and
 * filling in defaults where they are left out. Benches that answer yes or no turn the answer into
 * exit code 0 or 1, so that a script can tell; the others only print, leave the switch with a
 * break and reach the final return. Some names stand twice, first with a guard on the shape of the
 * arguments and then plain. Whatever matches no case prints the list of benches.
 */
using Drayline.Bench;
using Drayline.Bench.Career;
using Drayline.Bench.Evening;
using Drayline.Bench.Menus;

// Without arguments this is null, which no case names, so the default branch prints the help.
switch (args.FirstOrDefault())
{
    case "trucks":
        TruckBench.Run();
        break;
    case "race":
        RaceBench.Run();
        break;
    case "fair":
        FairnessBench.Run();
        break;
    case "races":
        // The count is optional: "races" alone runs 50, "races 10" runs ten. Anything that is not
        // a whole number makes int.Parse throw before the bench begins.
        await RaceMemoryBench.Run(args.Length > 1 ? int.Parse(args[1]) : 50);
        break;
    case "loop":
        // The await binds closer than the question mark, so it is the awaited bool that becomes
        // the exit code.
        return await PerformanceTestBench.Run(args.Length > 1 ? int.Parse(args[1]) : 50) ? 0 : 1;
    case "console":
        ConsoleBench.Run();
        break;
    case "record":
        // Position decides what an argument means, so a truck can only be given after a file. A
        // truck left out is passed on as null, and the bench then keeps the trucks of its own
        // options.
        RecordBench.Run(args.ElementAtOrDefault(1) ?? "race.wav", args.ElementAtOrDefault(2));
        break;
    case "player":
        PlayerBench.Run();
        break;
    case "backend":
        await BackendBench.Run();
        break;
    case "damage":
        return DamageBench.Run(int.Parse(args.ElementAtOrDefault(1) ?? "1000")) ? 0 : 1;
    case "holdup":
        return await HoldUpBench.Run() ? 0 : 1;
    case "stall":
        return await StallBench.Run() ? 0 : 1;
    case "judge":
        return JudgeBench.Run() ? 0 : 1;
    case "screen":
        ScreenBench.Run();
        break;
    case "templates":
        TemplateBench.Run();
        break;
    // Matches exactly two more arguments. With only one, as in "picture Port_Night", the guard
    // fails and the plain case further down runs instead, which ignores the argument.
    case "picture" when args is [_, var track, var group]:
        PictureBench.Run(track, group);
        break;
    // The two dots allow more arguments, so the folder may follow or be missing, in which case
    // null is passed. Without track and group there is no plain case to fall back on, and the help
    // is printed.
    case "frame" when args is [_, var track, var group, ..]:
        PictureBench.Profile(track, group, args.ElementAtOrDefault(3));
        break;
    // All five parts must be there, and the fourth must be one of two words. That is why the
    // comparison below can take everything but "ahead" for "behind".
    case "mile" when args is [_, var track, var group, "ahead" or "behind", var folder]:
        PictureBench.Look(track, group, args[3] == "ahead", folder);
        break;
    case "places":
        PictureBench.LoadPlaces();
        break;
    // Has to stay below the guarded case of the same name, since it takes every "picture" that the
    // guard turned away.
    case "picture":
        PictureBench.Run();
        break;
    case "menus":
        // Hands over the whole array, with the name of the bench still at index 0.
        return MenuBench.Run(args) ? 0 : 1;
    case "presses":
        // A point needs count and seed before it, as in "presses 500 7 Rich". Enum.Parse minds
        // upper and lower case and throws on an unknown name; without a point, null is passed.
        return PressesBench.Run(
            int.Parse(args.ElementAtOrDefault(1) ?? "10000"), int.Parse(args.ElementAtOrDefault(2) ?? "1"),
            args.Length > 3 ? Enum.Parse<CareerPoint>(args[3]) : null) ? 0 : 1;
    case "looks":
        return LooksBench.Run(int.Parse(args.ElementAtOrDefault(1) ?? "10000"), int.Parse(args.ElementAtOrDefault(2) ?? "1")) ? 0 : 1;
    // The plan has to be one argument, so a plan with spaces needs quotes. Typed without them, "a
    // truck sold" is three arguments, the guard fails and the whole life is run.
    case "life" when args is [_, var plan]:
        return LifeBench.Try(plan) ? 0 : 1;
    case "life":
        return LifeBench.Run() ? 0 : 1;
    case "month":
        return EventsBench.Month(int.Parse(args.ElementAtOrDefault(1) ?? "30"), int.Parse(args.ElementAtOrDefault(2) ?? "1")) ? 0 : 1;
    case "honest":
        return EventsBench.HonestRaces(int.Parse(args.ElementAtOrDefault(1) ?? "1000"), int.Parse(args.ElementAtOrDefault(2) ?? "1")) ? 0 : 1;
    case "podium":
        return EventsBench.PodiumVisits(int.Parse(args.ElementAtOrDefault(1) ?? "50")) ? 0 : 1;
    case "rounds":
        return RoundsBench.Run(int.Parse(args.ElementAtOrDefault(1) ?? "100")) ? 0 : 1;
    case "switches":
        // Gives no answer to turn into an exit code, so the program ends with 0 unless something
        // throws.
        SwitchesBench.Run(int.Parse(args.ElementAtOrDefault(1) ?? "100"), int.Parse(args.ElementAtOrDefault(2) ?? "1"));
        break;
    case "closing":
        ClosingBench.Run();
        break;
    // Both point and folder are required: no other case takes "save", so with either missing the
    // help is printed.
    case "save" when args is [_, var point, var folder]:
        Evenings.Save(Enum.Parse<CareerPoint>(point), folder);
        break;
    case "sound":
        SoundBench.Run();
        break;
    case "times":
        TimesBench.Run();
        break;
    case "career":
        return CareerSimulation.Run(args.Length > 1 ? int.Parse(args[1]) : 32) ? 0 : 1;
    case "diary":
        // The kind comes first, so "diary 30" takes 30 for the kind and keeps to 60 days. A kind
        // of two words needs quotes.
        CareerSimulation.Tell(args.ElementAtOrDefault(1) ?? "average", args.Length > 2 ? int.Parse(args[2]) : 60);
        break;
    default:
        // Nothing ties this text to the cases above: a new bench, argument or default has to be
        // written here too. The indentation of the closing quotes is taken off every line.
        Console.WriteLine("""
            dotnet run -c Release --project bench/Drayline.Bench -- WHAT

              trucks    every truck over the quarter mile, and how long the computer takes for one
              fair      what good and careless driving are worth in every truck
              race      a race with its dials and sounds, without drawing
              races [COUNT]         memory of the whole game after every fifth race; needs a screen
              loop [COUNT]          the race that drives itself: winner, time, memory; needs a screen and -c Debug
              console   how long the console takes to open, and what it costs when closed
              record [FILE] [TRUCK] the sound of a race as a file, and of its engine at steady revs; art/sounds/listen.py measures both
              player    reading the documents, signing a player with 60 trucks in, taking in an answer
              backend   logins, purchases and race ends at the local backend, and how many players it bears
              damage [COUNT]        starts saved games with a flipped bit, a cut or a missing file
              holdup    how long the heaviest requests of one player make another wait at a shared backend
              stall     400 uploads that never end, then 400 that do, at a shared backend with 512 MB
              judge     whether the backend believes the cleverest driver, and each win against an opponent
              screen    a screen of 300 pictures and 100 texts, without drawing
              templates building every window
              picture [TRACK GROUP] races in a window: frames, triangles, memory; needs a screen
              frame TRACK GROUP [FOLDER]   where the time of a frame goes, shader by shader; leaves pictures in the folder; needs a screen
              mile TRACK GROUP ahead|behind FOLDER   a picture of every half second of a race that one wins or loses; needs a screen
              places    loading every track and room; needs a screen
              menus     how long each click in garage, store, upgrades and race map makes the player wait, and what stays in memory; needs a screen
                        [--pictures FOLDER] [--size 1024x768] [--language German] [--only store,fuel]
              presses [COUNT] [SEED] [POINT]   random presses over a bad connection; points: FirstStart, Taught, SecondTier, Rich, Champion
              looks [COUNT] [SEED]  random presses and drags in the customization over a bad connection; then what a hundred visits leave in memory
              life [PLAN]           one player's whole life, from the first start to the last boss, through every state and window;
                        or only one thing that the player tries, such as "a truck sold"
              month [DAYS] [SEED]   tournaments, wheel and festival over a bad connection, closed at bad moments: is all as the backend has it
              honest [COUNT] [SEED] tournament races with any use of the buttons: does the backend refuse one
              podium [COUNT]        to the standings and the podium, again and again: what stays in memory
              rounds [COUNT]        through all screens and a race, again and again: what stays in memory
              closing   the first evening, with the window closed at every screen and before every answer
              switches [COUNT] [SEED]   two careers take turns by signing in, with lost answers and a window that is closed at any step
              save POINT FOLDER     writes the saved game of a player who has come so far
              sound     mixing the sounds of a loud race
              times     race times of all trucks as formulas, for art/balance/make.py
              career [PLAYERS]      how long careful, average, bad and thrifty players need for the career, and where they get stuck
              diary [KIND] [DAYS]   one player's days; kinds: careful, average, bad, "no gold", "never saves"
            """);
        break;
}
// Reached by each case that ends in a break, and after the help as well, so an unknown name also
// ends with 0.
return 0;
