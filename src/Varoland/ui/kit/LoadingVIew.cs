/*
 * A view with only what ViewBase gives it; its name differs from LoadingView by case alone.
 */
namespace Varoland;

public sealed class LoadingVIew : ViewBase;
