/*
 * Checks that SystemBox.Break wraps long lines between words on Linux, here after 68 characters
 * because the next word would make 73, keeps existing breaks, and elsewhere returns the text
 * unchanged.
 */
namespace Engine.Tests;

public sealed class SystemBoxTests
{
    [Theory]
    [InlineData("Short.", "Short.")]
    [InlineData(
        "Your market can’t be saved in /home/ann/.local/share/Varoland. Check that there’s room and that you may write there.\n\nThen start again.",
        "Your market can’t be saved in /home/ann/.local/share/Varoland. Check\nthat there’s room and that you may write there.\n\nThen start again."
    )]
    public void LongLinesAreBrokenWhereTheSystemDoesNot(string text, string shown) =>
        Assert.Equal(OperatingSystem.IsLinux() ? shown : text, SystemBox.Break(text));
}
