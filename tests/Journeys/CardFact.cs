using System.Runtime.InteropServices;

namespace Journeys;

/// <summary>Runs where OpenGL can draw without a display, also through an imitated card.</summary>
sealed class CardFact : FactAttribute
{
    public CardFact()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libEGL.so.1", out _))
            Skip = "There is no OpenGL without a display here";
    }
}
