/*
 * Adds nothing to ViewBase; a separate type from LoadingVIew, since C# names are case-sensitive.
 */
namespace Varoland;

public sealed class LoadingView : ViewBase;
