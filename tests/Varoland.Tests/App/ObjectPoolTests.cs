namespace Varoland.Tests;

public sealed class ObjectPoolTests : SmallHost
{
    sealed class Ball : Component, IPoolObject
    {
        public string GetHash() => "ball";
    }

    static SceneObject NewBall() => new SceneObject("Ball").With(new Ball());

    [Fact]
    public void WhatWasPutAwayIsGivenOutAgain()
    {
        var pool = ObjectPool.GetInstance();
        var (template, hand) = (SceneObject.Of(NewBall), Make("Hand"));
        var kind = template.Get<Ball>()!;
        Assert.Null(pool.Get<Ball>(kind, hand));
        pool.CreatePool(template);
        pool.CreatePool(template);
        var first = pool.Get<Ball>(kind, hand)!;
        Assert.NotSame(kind, first);
        Assert.Same(hand, first.Object.Parent);
        pool.Release(first.Object);
        Assert.Empty(hand.Children);
        Assert.Same(first, pool.Get<Ball>(kind, hand));
        Assert.NotSame(first, pool.Get<Ball>(kind, hand));
    }
}
