namespace Varoland;

/// <summary>What the player has picked on the floor, and what they were doing: all that decides what comes of it.</summary>
readonly record struct Picking(Picked What, Grip Grip = Grip.TOUCH)
{
    /// <summary>It was selected before, perhaps in another way.</summary>
    public bool IsSame { get; init; }

    /// <summary>It was selected before, and in the same way.</summary>
    public bool IsRepeated { get; init; }

    /// <summary>Somebody who is looked for, or chased, was missed by a hair.</summary>
    public bool HasMissed { get; init; }

    /// <summary>Something is lifted.</summary>
    public bool IsPlacing { get; init; }

    /// <summary>What is lifted is what was picked.</summary>
    public bool IsLifted { get; init; }

    /// <summary>The menu of a customer or an employee is open.</summary>
    public bool IsMeeting { get; init; }

    /// <summary>A customer's list is pinned, and the next customer's can take its place.</summary>
    public bool IsHelping { get; init; }

    /// <summary>The customer still looks for something that a shelf has.</summary>
    public bool IsShopping { get; init; }

    /// <summary>The tombola wants to know who it is.</summary>
    public bool IsDraw { get; init; }

    public Answer Decide() =>
        this switch
        {
            { HasMissed: true, Grip: Grip.TOUCH, What: not Picked.NOTHING } => Answer.TAP_MISSED,
            { IsLifted: true } => Grip == Grip.TOUCH || IsRepeated ? Answer.PUT_DOWN : Answer.NONE,
            { IsPlacing: true } => Grip == Grip.TAKE && What == Picked.THING ? Answer.LIFT_INSTEAD : Answer.PUT_BACK,
            { What: Picked.NOTHING } => Answer.CLOSE,
            { IsMeeting: true } => Answer.LEAVE,
            { What: Picked.STAFF } => Answer.MEET,
            { What: Picked.CUSTOMER, IsDraw: true } => Answer.GREET,
            { What: Picked.CUSTOMER, IsShopping: true } when Grip == Grip.TAKE || IsHelping => Answer.HELP,
            { What: Picked.CUSTOMER } => Grip == Grip.TOUCH ? Answer.MEET : Answer.GREET,
            { Grip: Grip.TAKE } => IsRepeated ? Answer.NONE : Answer.LIFT,
            _ => IsSame ? Answer.LEAVE : Answer.OPEN,
        };

    public enum Answer
    {
        NONE,

        /// <summary>All menus close.</summary>
        CLOSE,

        /// <summary>They close, and the selection ends.</summary>
        LEAVE,

        /// <summary>The thing's menu opens.</summary>
        OPEN,
        LIFT,
        PUT_DOWN,
        PUT_BACK,
        LIFT_INSTEAD,

        /// <summary>The menu of a customer or an employee opens.</summary>
        MEET,

        /// <summary>Nothing more than a hello.</summary>
        GREET,

        /// <summary>The player goes shopping with the customer.</summary>
        HELP,
        TAP_MISSED,
    }
}

enum Picked
{
    NOTHING,
    THING,
    STAFF,
    CUSTOMER,
}
