namespace Varoland.Tests;

public sealed class SelectorTests : SmallHost
{
    readonly List<string> heard = [];

    sealed class Thing : Element
    {
        public required List<string> Heard;

        public override void OnSelected(Selector selector) => Heard.Add($"+{Name}");

        public override void OnDeselected() => Heard.Add($"-{Name}");
    }

    Thing New(string name)
    {
        var thing = new Thing { Heard = heard };
        Make(name, thing);
        return thing;
    }

    public SelectorTests() =>
        EventManager
            .GetInstance()
            .AddListener<SelectionEvent>(host, e => heard.Add(
                    e.IsEqual() ? "same"
                    : e.IsNewGrip() ? "level"
                    : "event"
                ));

    [Fact]
    public void TheOldOneHearsFirstThenTheNewOneThenEverybody()
    {
        var (e, f) = (New("E"), New("F"));
        var selector = Selector.GetInstance();
        selector.ChangeSelection(e, Grip.TOUCH, false);
        selector.ChangeSelection(f, Grip.TOUCH, false);
        Assert.Equal(["+E", "event", "-E", "+F", "event"], heard);
        Assert.Equal((f, e, f), ((Element)selector.Selection!, (Element)selector.PreviousSelection!, selector.LatestSelectedElement));
    }

    [Fact]
    public void SelectingAgainTellsTwiceOrClearsOrChangesTheLevel()
    {
        var e = New("E");
        var selector = Selector.GetInstance();
        selector.ChangeSelection(e, Grip.TOUCH, false);
        heard.Clear();
        selector.ChangeSelection(e, Grip.TOUCH, false);
        selector.ChangeSelection(e, Grip.TAKE, false);
        selector.ChangeSelection(e, Grip.TAKE, true);
        Assert.Equal(["-E", "+E", "same", "+E", "level", "-E", "event"], heard);
        Assert.False(selector.HasSelection);
    }

    [Fact]
    public void WhatWasDeletedIsForgottenWithoutAWord()
    {
        var e = New("E");
        var selector = Selector.GetInstance();
        selector.ChangeSelection(e, Grip.TAKE, false);
        heard.Clear();
        selector.Clear(true);
        Assert.Equal(["same"], heard);
        Assert.Equal((Grip.TAKE, e), (selector.Grip, selector.LatestSelectedElement));
        Assert.False(selector.IsSelected(null));
    }

    [Fact]
    public void ListenersHearOnlyTheirOwnClass()
    {
        int count = 0;
        EventManager.GetInstance().AddListener<BaseEvent>(host, _ => count++);
        BaseEvent move = new MoveEvent(New("E"), default, default);
        EventManager.GetInstance().AddListener<MoveEvent>(host, e => heard.Add(e.TryGetObject<Element>()!.Name));
        EventManager.GetInstance().Invoke(move);
        Assert.Equal(["E"], heard);
        Assert.Equal(0, count);
    }
}
