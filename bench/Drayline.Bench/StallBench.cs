/*
 * Checks that a backend with little memory stays up and keeps answering one player while hundreds
 * of long uploads occupy it. Run starts the backend as a process of its own, so that its memory
 * can be limited and watched, and tries two kinds of request through Bears. Bears keeps the
 * uploads going in the background while it logs the friend in again and again, and judges by the
 * backend's memory and by whether it still runs. Upload keeps each connection busy until the
 * shared time is over.
 */
using System.Diagnostics;
using System.Net.Sockets;
using System.Text;
using Velmora.Utils;

namespace Drayline.Bench;

/// <summary>A shared backend with 512 MB, to which a stranger sends many long requests, unfinished or whole, while a friend plays on.</summary>
static class StallBench
{
    const int Uploads = 400;
    const int Seconds = 45;
    /// <summary>
    /// 536,870,912 bytes. The runtime reads its heap limit as hexadecimal, so the backend is given
    /// 20000000. The limit is for the managed heap, while the check in Bears looks at the working
    /// set of the whole process.
    /// </summary>
    const long MemoryBytes = 512 << 20;

    public static async Task<bool> Run()
    {
        var folder = Directory.CreateTempSubdirectory("drayline-bench-").FullName;
        using var program = Process.Start(new ProcessStartInfo
        {
            FileName = Path.Combine(AppContext.BaseDirectory, "Drayline.LocalBackend" + (OperatingSystem.IsWindows() ? ".exe" : "")),
            ArgumentList = { "--data", folder, "--content", ContentFolder.Path },
            Environment = { ["DOTNET_GCHeapHardLimit"] = MemoryBytes.ToString("x") },
            RedirectStandardOutput = true,
        })!;
        try
        {
            // Waits for the first line the backend prints and takes its last word as the address.
            var address = new Uri(program.StandardOutput.ReadLine()!.Split(' ')[^1]);
            using var http = new HttpClient { BaseAddress = address };
            var friend = await TestPlayer.SignIn(http, TimeProvider.System, "friend");
            await friend.LogIn();
            // Announces 2,000,000 bytes but brings 1,900,000. At the 300 bytes a second that
            // Upload adds, the rest would take over five minutes, far more than the 45 seconds of
            // the test, so the request never becomes whole.
            byte[] endless = [.. "POST /graphql HTTP/1.1\r\nHost: x\r\nContent-Length: 2000000\r\n\r\n"u8, .. new byte[1_900_000]];
            // The second kind is tried only if the backend bore the first.
            return await Bears(program, address, friend, "stalled", endless)
                && await Bears(program, address, friend, "complete", await SignLong(await TestPlayer.SignIn(http, TimeProvider.System, "stranger")));
        }
        finally
        {
            // Kill does not wait for the end, so the exit is awaited before the folder that the
            // backend works in is deleted.
            program.Kill();
            await program.WaitForExitAsync();
            Directory.Delete(folder, recursive: true);
        }
    }

    static async Task<bool> Bears(Process program, Uri address, TestPlayer friend, string kind, byte[] request)
    {
        using var end = new CancellationTokenSource(TimeSpan.FromSeconds(Seconds));
        // ToArray starts all uploads at once; without it the sequence would start none until it
        // was read.
        var uploads = Enumerable.Range(0, Uploads).Select(_ => Upload(address, request, end.Token)).ToArray();

        // So many connections at once keep this very process busy.
        await Task.Delay(TimeSpan.FromSeconds(10), end.Token);
        var (answers, longest, memory) = (0, 0.0, 0L);
        // About 35 of the 45 seconds are left for this after the delay. A login begun before the
        // end is still finished and counted.
        while (!end.IsCancellationRequested)
        {
            var watch = Stopwatch.StartNew();
            await friend.LogIn();
            longest = Math.Max(longest, watch.Elapsed.TotalMilliseconds);
            // Process keeps the values it has read, so without this the memory would stay the same
            // in each round.
            program.Refresh();
            memory = Math.Max(memory, program.WorkingSet64);
            answers++;
            await Task.Delay(100);
        }
        // Upload swallows the cancellation, so this waits for all connections to close without
        // throwing.
        await Task.WhenAll(uploads);
        Console.WriteLine($"{Uploads} {kind} uploads for {Seconds} s: {memory >> 20} MB at most; "
            + $"a friend logged in {answers} times and waited {longest:0} ms at most");
        return !program.HasExited && memory < MemoryBytes;
    }

    static async Task<byte[]> SignLong(TestPlayer stranger)
    {
        await stranger.LogIn();
        // The spaces before the last brace make the query long without changing what it asks for.
        using var request = stranger.Sign($"query{{profile_my{{Gold}}{new string(' ', 1_900_000)}}}");
        var body = await request.Content!.ReadAsByteArrayAsync();
        // The length belongs to the headers of the content, not to those of the request, so it is
        // written here by hand.
        return [.. Encoding.ASCII.GetBytes($"POST /graphql HTTP/1.1\r\n{request.Headers}Content-Length: {body.Length}\r\n\r\n"), .. body];
    }

    /// <summary>Sends the request at once, and then just enough for the server to go on waiting. Cut off, it begins anew.</summary>
    static async Task Upload(Uri address, byte[] request, CancellationToken end)
    {
        // An error ends only the connection: the loop opens a new one at once, until the time is
        // over.
        while (!end.IsCancellationRequested)
            try
            {
                using var client = new TcpClient();
                await client.ConnectAsync(address.Host, address.Port, end);
                var stream = client.GetStream();
                await stream.WriteAsync(request, end);
                while (true)
                {
                    await stream.WriteAsync(new byte[300], end);
                    await Task.Delay(1000, end);
                }
            }
            catch (Exception problem) when (problem is IOException or SocketException or OperationCanceledException)
            {
                // Whatever the server does to it.
            }
    }
}
