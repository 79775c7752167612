/*
 * Tests the decision about what a tap or hold in the shop leads to, given what was hit and what is
 * going on. Each table row pairs a situation with the expected answer under a sentence that also
 * names the test case. The decision needs no running game: a Picking is filled in and Decide is
 * asked.
 */
using static Varoland.Picked;
using static Varoland.Picking.Answer;

namespace Varoland.Tests;

public sealed class PickingTests
{
    /// <summary>
    /// Hands xUnit the sentences alone; the test looks up the rest. As it is worked out on request,
    /// Table is filled by then.
    /// </summary>
    public static TheoryData<string> Cases => [.. Table.Keys];

    /// <summary>
    /// Flags left out are false. Where several apply, the rows fix which wins: a near miss beats a
    /// tap on a thing, even a lifted one, but neither a hold nor the closing of a menu. A tap on
    /// the lifted thing puts it down if IsSame is set, while a hold without IsSame does nothing.
    /// Sentences must differ, because a repeated key would silently replace the earlier row.
    /// </summary>
    static readonly Dictionary<string, (Picking Picking, Picking.Answer Answer)> Table = new()
    {
        ["a tap on a thing opens its menu"] = (new(THING), OPEN),
        ["a second one closes it"] = (new(THING) { IsSame = true, IsRepeated = true }, LEAVE),
        ["who holds a thing lifts it"] = (new(THING, Grip.TAKE), LIFT),
        ["its menu lifts it, too"] = (new(THING, Grip.TAKE) { IsSame = true }, LIFT),
        ["a tap beside everything closes what is open"] = (new(NOTHING), CLOSE),
        // Something is lifted.
        ["a tap on what is lifted puts it down"] = (
            new(THING)
            {
                IsPlacing = true,
                IsLifted = true,
                IsSame = true,
            },
            PUT_DOWN
        ),
        ["the first press on what is new doesn't"] = (new(THING, Grip.TAKE) { IsPlacing = true, IsLifted = true }, NONE),
        ["a tap beside it puts it back"] = (new(NOTHING) { IsPlacing = true }, PUT_BACK),
        ["a tap on another thing, too"] = (new(THING) { IsPlacing = true }, PUT_BACK),
        ["so does a tap on somebody"] = (new(CUSTOMER) { IsPlacing = true, IsShopping = true }, PUT_BACK),
        ["who holds another thing goes on with that"] = (new(THING, Grip.TAKE) { IsPlacing = true }, LIFT_INSTEAD),
        // People.
        ["a tap on an employee opens their menu"] = (new(STAFF), MEET),
        ["a tap on a customer as well"] = (new(CUSTOMER) { IsShopping = true }, MEET),
        ["who holds a customer helps them"] = (new(CUSTOMER, Grip.TAKE) { IsShopping = true }, HELP),
        ["unless they want nothing more"] = (new(CUSTOMER, Grip.TAKE), GREET),
        ["who helps already takes the next one"] = (new(CUSTOMER) { IsShopping = true, IsHelping = true }, HELP),
        ["but meets who wants nothing more"] = (new(CUSTOMER) { IsHelping = true }, MEET),
        ["the tombola only wants to know who it is"] = (new(CUSTOMER) { IsShopping = true, IsDraw = true }, GREET),
        ["a tap while somebody's menu is open only closes it"] = (new(THING) { IsMeeting = true }, LEAVE),
        ["also a tap on somebody else"] = (new(CUSTOMER) { IsMeeting = true, IsShopping = true }, LEAVE),
        // Somebody was missed by a hair.
        ["who is chased comes before what was hit"] = (new(THING) { HasMissed = true }, TAP_MISSED),
        ["and before what is lifted"] = (
            new(THING)
            {
                HasMissed = true,
                IsPlacing = true,
                IsLifted = true,
            },
            TAP_MISSED
        ),
        ["but not when a thing is held"] = (new(THING, Grip.TAKE) { HasMissed = true }, LIFT),
        ["nor when a menu closes"] = (new(NOTHING) { HasMissed = true }, CLOSE),
    };

    [Theory]
    [MemberData(nameof(Cases))]
    public void WhatIsPickedDecidesWhatComes(string what) => Assert.Equal(Table[what].Answer, Table[what].Picking.Decide());
}
