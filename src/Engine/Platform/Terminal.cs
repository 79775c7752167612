using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Windows gives a program with a window of its own no terminal, not even the one in which it was started.</summary>
static partial class Terminal
{
    const int OF_WHO_STARTED_IT = -1;

    [LibraryImport("kernel32")]
    private static partial int AttachConsole(int process);

    [LibraryImport("kernel32")]
    private static partial int AllocConsole();

    [LibraryImport("kernel32")]
    private static partial int FreeConsole();

    static bool isShared;

    /// <summary>Best before anything is written.</summary>
    /// <param name="needed">Opens one where there is none: closing it is then the way to end the program.</param>
    public static void Join(bool needed)
    {
        if (!OperatingSystem.IsWindows())
            return;
        isShared = AttachConsole(OF_WHO_STARTED_IT) != 0;
        if (!isShared && needed)
            _ = AllocConsole();
    }

    /// <summary>Whoever closes the terminal doesn't close the game with it then.</summary>
    public static void Leave()
    {
        if (isShared)
            _ = FreeConsole();
    }

    /// <summary>It may have been closed meanwhile, or lead to a file on a disk that is full. The game goes on without it.</summary>
    public static void Say(object text)
    {
        try
        {
            Console.Error.WriteLine(text);
        }
        catch (IOException) { }
    }
}
