namespace Varoland.Tests;

public sealed class SingletonTests : SmallHost
{
    sealed class Boss : Singleton<Boss>
    {
        public Boss? SeenInside;
        public Clerk? Helper;

        protected override void OnCreate()
        {
            SeenInside = GetInstance();
            Helper = Clerk.GetInstance();
        }
    }

    sealed class Clerk : Singleton<Clerk>;

    [Fact]
    public void ItIsMadeOnceAndSurvivesTheScene()
    {
        var boss = Boss.GetInstance();
        Assert.Same(boss, boss.SeenInside);
        Assert.Equal(
            ["Varoland.Tests.SingletonTests+Boss", "Varoland.Tests.SingletonTests+Clerk"],
            host.Find("Manager")!.Children.Select(static c => c.Name)
        );
        host.Templates.AddScene("Next", static () => { });
        host.LoadScene("Next");
        host.Frame();
        Assert.Same(boss, Boss.GetInstance());
    }

    [Fact]
    public void OnceDestroyedItStaysAwayUntilSomebodyMakesAnother()
    {
        Clerk.GetInstance().Object.Destroy();
        Assert.Null(Clerk.TryGetInstance());
        host.Frame();
        Assert.Null(Clerk.TryGetInstance());
        Assert.Throws<InvalidOperationException>(static () => Clerk.GetInstance());
        var own = new Clerk();
        Make("own", own);
        Assert.Same(own, Clerk.GetInstance());
    }
}
