/*
 * Checks what a record in a folder remembers of a graphics card from one start of the program to
 * the next. Refuses tells whether to leave a card alone and opens a trial for one not yet judged;
 * whether Refuse, Accept or Close follows decides what the next record over the same folder
 * answers.
 */
namespace Engine.Tests;

public sealed class CardRecordTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>Another start of the program on the same machine.</summary>
    CardRecord Start() => new(folder);

    [Fact]
    public void ASlowCardIsTriedOnceAndAnotherOneAnew()
    {
        var first = Start();
        Assert.False(first.Refuses("old card"));
        first.Refuse("takes 40 ms for a picture and the cores 6");
        first.Close();
        Assert.True(Start().Refuses("old card"));
        Assert.False(Start().Refuses("new card"));
    }

    [Fact]
    public void AGoodCardNeedsNoSecondTrial()
    {
        var first = Start();
        Assert.False(first.Refuses("card"));
        first.Accept();
        first.Close();
        var second = Start();
        Assert.False(second.Refuses("card"));
        Assert.False(second.IsOpen);
    }

    [Fact]
    public void ACardThatTakesTheProgramDownTwiceIsLeftAlone()
    {
        // These records are not closed, which is how a crash during the trial looks to the next
        // start. Two are forgiven, and the third start refuses.
        Assert.False(Start().Refuses("card"));
        Assert.False(Start().Refuses("card"));
        Assert.True(Start().Refuses("card"));
    }

    [Fact]
    public void ATrialThatEndedWithTheGameGoesOnNextTime()
    {
        for (int i = 0; i < 4; i++)
        {
            var record = Start();
            Assert.False(record.Refuses("card"));
            Assert.True(record.IsOpen);
            record.Close();
        }
    }
}
