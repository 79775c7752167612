namespace Art.Sound;

/// <summary>The music of the game by name. Home is F major; every piece stays among its neighbours.</summary>
public static class Pieces
{
    public static readonly Dictionary<string, Lazy<Score>> All = new(StringComparer.OrdinalIgnoreCase)
    {
        ["MUSIC_MARKET"] = new(() => new Score(MARKET)),
        ["MUSIC_MINIGAME_GAMBLING"] = new(() => new Score(GAMBLING)),
        ["MUSIC_STORY_VARIANT_A"] = new(() => new Score(STORY_A)),
        ["MUSIC_STORY_VARIANT_B"] = new(() => new Score(STORY_B)),
        ["MUSIC_BAKING_GAME"] = new(() => new Score(BAKING)),
        ["MUSIC_WASTEPRESS_GAME"] = new(() => new Score(WASTE_PRESS)),
        ["MUSIC_MATCH3_GAME"] = new(() => new Score(MATCH3)),
    };

    /// <summary>A stroll between the shelves. The tune leaps up, walks back and leaves room for an answer.</summary>
    const string MARKET = """
        tempo 104
        swing 58
        level -2
        part marimba Marimba 1 12 18
        part flute Flute -3 -15 30
        part clarinet Clarinet -5 -28 25
        part vibes Vibes 0 30 35
        part bells Glockenspiel -6 35 40
        part uke Ukulele -4 -35 12 c4
        part guitar Guitar -4 -30 20 a3
        part pad Pad -7 0 40 chorus c4
        part bass Bass 1 0 5
        part brush Brush 2 10 12
        part shaker Shaker -4 -20 8
        part kick Kick -9 0 4

        strum ~ ..d...d. | ..d...du
        picked ~ 1.2.3.2. | 1.2.3.12
        held ~ x_______
        feet ~ r__.q__.
        stroll ~ r__.q_.a
        slow ~ r_______
        shake ~ o.x.o.xo
        soft ~ ..x...x.
        beat ~ ..x...xo | ..x..ox.
        heart ~ x...x...

        section A
        chords Fmaj7 | Dm7 | Gm7 | C7 | F/A | Bb Bdim7 | F/C C7 | F6
        tune = a4_ g a e5__ d | c5_ a4_ .___ | bb4_ a bb f5__ e | d5_ bb4_ .___
        tune = c5_ bb4 c5 a__ g | d5 f bb_! ab_ f_ | a5_ g f d_ e_ | f5___ .___
        varied = a4 g a c5 e_ d c | a4_ c5 a4 f_ ._ | bb4 a bb d5 f_ e d | bb4_ d5 bb4 g_ ._
        varied = c5 bb4 c5 f a_ g f | d5 f bb a ab_ f d | c5 f a f e_ g_ | f5_ c a4 f_ ._
        finale = a4_ g a e5__ d | c5_ a4_ ._ f_ | bb4_ a bb f5__ e | d5_ bb4_ ._ g_
        finale = c5_ bb4 c5 a__ g | d5 f bb_ ab_ f_ | c6__! a5 g_ e_ | f5___ .___
        answer = ._______ | .___ a5 c6 d_ | ._______ | .___ bb5 a g_
        answer = ._______ | ._______ | ._______ | .___ c6 a5 c6_
        under = e4_______ | f4_______ | f4___ g___ | e4_______ | f4_______ | d4___ f___ | c4___ bb3___ | a3_______

        section B
        chords Bbmaj7 | Am7 Dm7 | Gm7 C7 | Fmaj7 F7 | Bbmaj7 | Am7 D7 | Gm7 | C7sus C7
        tune = d5___ c_ d_ | e5_ c_ a4___ | bb4___ a_ bb_ | c5_ a4_ ._ c5 eb
        tune = d5___ f_ g_ | a5_! g_ f#___ | g5_ f_ bb4_ d5_ | c5___ e_ ._
        answer = ._______ | .___ e5 f a_ | ._______ | ._______ | ._______ | ._______ | ._______ | .____ g5 a bb

        section C
        chords Dm | Dm/C | Bbmaj7 | F/A | Gm7 | F/A | Bb6 Bdim7 | C7sus C7
        tune = f5_ e f a__ g | f5_ d_ .___ | d5_ c d f__ e | c5_ a4_ .___
        tune = bb4_ c5 d f_ d_ | c5_ d f a_ f_ | g5___ ab___ | g5___ e_ ._
        answer = ._______ | .___ a4 d5 f_ | ._______ | .___ a4 c5 f_ | ._______ | ._______ | ._______ | ._______

        play A marimba:tune uke:strum bass:feet shaker:shake@-3
        play A flute:tune marimba:answer-12 uke:strum bass:feet shaker:shake brush:soft
        play B clarinet:tune vibes:answer pad:held uke:strum bass:stroll brush:beat shaker:shake kick:heart@-4
        play A marimba:varied bells:answer vibes:held@-4 uke:strum bass:stroll brush:beat shaker:shake kick:heart@-3
        play C flute:tune vibes:answer guitar:picked pad:held@-2 bass:slow
        play A marimba:finale flute:finale@-4 clarinet:under bells:answer uke:strum bass:stroll \
            brush:beat shaker:shake kick:heart@-3
        """;

    /// <summary>Somebody on tiptoe with a lucky coin: swing, snaps, a tune that stops to look around.</summary>
    const string GAMBLING = """
        tempo 124
        swing 64
        level -2
        part pizz Pizzicato -2 -15 20 d4
        part clarinet Clarinet -3 -20 20
        part toy ToyPiano -1 25 20
        part vibes Vibes -2 30 30 d4
        part bass Bass -1 0 5
        part snap Snap -8 15 15
        part brush Brush 1 -10 10
        part pad Pad -8 0 40 chorus d4

        stab ~ .x...x.. | .x....x.
        held ~ x_______
        two ~ r__.q__.
        snaps ~ ..x...x.
        ride ~ x.xox.xo

        section A
        chords Dm6 | Dm6 | Gm6 | Dm6 | E7 | A7 | Dm6 | A7
        tune = d5' . a4 g# a_ f_ | ._ d4 f a_ ._ | bb4' . g f# g_ d5_ | ._ d4 f a_ ._
        tune = b4' . g# b d5__ c | c#5_ e g_! .__ | f5' . d c# d_ a4_ | ._ e4 a c#5_ ._
        walk = d3_ e_ f_ d_ | a2_ b_ c3_ a2_ | g2_ bb_ d3_ e_ | f3_ d_ c_ b2_
        walk = e2_ b_ g#_ e_ | a2_ c#3_ e_ g_ | d3_ c_ b2_ bb_ | a2_ e_ a_ c#3_

        section B
        chords F | C7/E | Dm | A7/C# | Bb | F/A | E7 | A7
        tune = a4__ bb a_ c5_ | g4__ a g_ bb_ | f4__ g f_ a_ | e4_ a c#5_ .__
        tune = d5__ f d_ bb4_ | c5__ f c_ a4_ | b4_ d5 b4 g#_ b_ | c#5_ e g a_! ._

        play A pizz:tune bass:walk snap:snaps
        play A clarinet:tune vibes:stab bass:walk snap:snaps brush:ride@-3
        play B vibes:tune pizz:stab pad:held bass:two brush:ride
        play A toy:tune clarinet:tune-12 vibes:stab bass:walk snap:snaps brush:ride
        """;

    /// <summary>A picture book opens: a music box waltz that strings carry on.</summary>
    const string STORY_A = """
        tempo 100
        beats 3
        level -2
        part box MusicBox 4 15 40
        part flute Flute -4 -10 35
        part strings Strings -6 -15 40 chorus d4
        part pizz Pizzicato -6 20 25 d4
        part harp Guitar -3 30 30 d4
        part pad Pad -7 0 45 chorus d4
        part bass Bass 1 0 10
        part bells Triangle -13 30 40

        held ~ x_____
        wave ~ 1.2.3.
        waltz ~ ..x.x.
        low ~ r_____
        ring ~ ......|x.....

        section A
        chords Bb | Eb/Bb | Bb | Gm7 | Cm7 | F7 | Dm7 | G7 | Cm7 | Ebm6 | Bb/F | G7 | C7 | F7 | Bb | Bb6
        tune = d5___ c_ | bb4_ eb5___ | d5_ bb4_ f_ | g4___ bb_ | eb5___ d_ | c5_ a4___ | f4_ a_ c5_ | b4_____
        tune = c5_ eb_ g_ | gb5___! eb_ | f5_ d_ bb4_ | d5___ b4_ | c5_ e_ g_ | f5_ eb_ c_ | bb4_____ | ._____
        under = f4_____ | g4_____ | f4___ d_ | d4___ g_ | g4_____ | eb4___ f_ | d4_____ | f4_____
        under = eb4_____ | c5_____ | bb4_____ | f4___ g_ | e4_____ | a4_____ | f4___ g_ | d5_ bb4_ g_

        section B
        chords Gm | D7/F# | Gm7/F | C7/E | Ebmaj7 | Bb/D | Cm7 | F7
        tune = bb4___ a_ | a4_ c5___ | d5___ c_ | c5_ bb4___ | g4_ bb_ d5_ | f5___ d_ | eb5_ c_ g4_ | a4___ ._

        play A box:tune pad:held bass:low@-3
        play B flute:tune harp:wave pad:held bass:low bells:ring
        play A flute:tune box:tune+12@-7 strings:under pizz:waltz bass:low bells:ring
        """;

    /// <summary>The market after closing time: one lamp, a guitar, and a clarinet that tells how the day went.</summary>
    const string STORY_B = """
        tempo 76
        level -2
        part clarinet Clarinet -5 -10 35
        part flute Flute -3 15 40
        part guitar Guitar -2 -25 25 c4
        part epiano ElectricPiano -8 25 30 c4
        part strings Strings -11 10 45 chorus c4
        part bass Bass 1 0 8
        part swish Swish -5 0 20

        picked ~ 1.2.3.2.
        held ~ x_______
        low ~ r__.q__.
        brushes ~ ..x...x.

        section A
        chords Fmaj7 | Em7b5 A7 | Dm7 | Cm7 F7 | Bbmaj7 | Bbm6 | Am7 Dm7 | Gm7 C7
        tune = c5___ a4_ c5_ | d5_ bb4_ c#5_ e_ | f5_____ e_ | eb5_ d_ c_ a4_
        tune = d5___ ._ f_ | g5__! f db___ | c5_ e_ d_ a4_ | bb4___ g_ ._

        section B
        chords Bbmaj7 | C/Bb | Am7 | Dm7 | Gm7 | Gm7/F | Em7b5 | A7
        tune = f5___ d_ f_ | e5___ g_ e_ | c5___ e_ c_ | d5___ .___
        tune = bb4_ d5_ f_ a_ | g5___ f_ d_ | g5_ a_ bb_! a_ | g5___ e_ ._

        play A clarinet:tune guitar:picked bass:low
        play B flute:tune guitar:picked epiano:held bass:low swish:brushes
        play A clarinet:tune flute:tune+12@-9 guitar:picked strings:held bass:low swish:brushes
        """;

    /// <summary>Flour in the air: squeezebox, spoons and a tune with sleeves rolled up.</summary>
    const string BAKING = """
        tempo 118
        swing 64
        level -3
        part accordion Accordion 0 -12 18 e4
        part clarinet Clarinet -3 18 20
        part guitar Guitar -5 -32 15 c4
        part toy ToyPiano -6 30 25
        part pizz Pizzicato -2 25 15 e4
        part bass Bass 1 0 5
        part spoons Spoons 0 22 12
        part brush Brush 1 -8 10
        part clap Clap -5 0 20

        chop ~ ..d...d. | ..d...du
        polka ~ r_..q_..
        walk ~ r_t_q_a_
        clack ~ ..x...xx | ..x..xx.
        soft ~ x...x...
        hands ~ ......x. | ......xx
        held ~ x_______

        section A
        chords C | C | F | C/E | Dm7 | G7 | Am D7 | G7 C
        tune = g4 c5 . e d_ c_ | e5_ g_ .___ | a4 c5 . f e_ d_ | c5_ g4_ .___
        tune = a4 d5 . f e_ d_ | b4 d5 . a! g_ f_ | e5 c . a4 f#_ a_ | d5_ b4_ c5_ ._
        answer = ._______ | .___ g5 e c_ | ._______ | .___ e5 d c_ | ._______ | ._______ | ._______ | ._______

        section B
        chords Am | E7/G# | Am/G | D7/F# | F | C/E | D7 | G7
        tune = a4___ c5_ e_ | d5_ b4_ g#___ | c5___ e_ a_ | a5_ f#_ d___
        tune = c5_ f_ a___ | g5___ e_ c_ | d5_ f#_ a_! f#_ | g5___ .___

        play A accordion:tune guitar:chop bass:polka spoons:clack@-3
        play A clarinet:tune toy:answer guitar:chop pizz:answer-12 bass:polka spoons:clack brush:soft
        play B clarinet:tune accordion:held@-6 pizz:chop@-3 bass:polka brush:soft
        play A accordion:tune clarinet:tune@-4 toy:answer guitar:chop bass:walk spoons:clack brush:soft clap:hands
        """;

    /// <summary>Big iron with a good heart: tuba, bassoon and an oil drum march on the spot.</summary>
    const string WASTE_PRESS = """
        tempo 106
        level -2
        part bassoon Bassoon -3 -12 15
        part toy ToyPiano 0 22 22
        part clarinet Clarinet -4 -25 18
        part pizz Pizzicato -5 25 12 d4
        part tuba Tuba -1 0 8
        part drum OilDrum -3 12 18
        part kick Kick -13 0 5
        part clack Spoons 3 -25 12
        part accordion Accordion -10 -30 20 d4

        stomp ~ r_..q_..
        chug ~ ..x...x. | ..x...xx
        iron ~ ..x...x. | ..x.x.x.
        feet ~ x...x...
        tick ~ o.o.o.oo
        held ~ x_______

        section A
        chords Dm | Dm | C | Dm | Bb | F/A | Gm6 A7 | Dm
        tune = d4' . d' f e' . d' . | a3_ d4_ .___ | c4' . c' e g' . e' . | f4_ d_ .___
        tune = d4' . f bb! a_ f_ | c4' . f a g_ f_ | e4_ g_ c#_ e_ | d4_ a3_ d4_ ._
        answer = ._______ | .___ a5 f d_ | ._______ | .___ d5 f a_ | ._______ | ._______ | ._______ | ._____ a5 d6

        section B
        chords F | C/E | Dm | Am/C | Bb | F/A | Gm | A7
        tune = a4_ c5_ f___ | e5_ c_ g4___ | f4_ a_ d5___ | c5_ e_ a4___
        tune = d5_ f_ bb___! | a5_ f_ c___ | bb4_ d5_ g_ f_ | e5___ c#_ ._

        play A bassoon:tune tuba:stomp kick:feet drum:iron@-3
        play A bassoon:tune toy:answer pizz:chug tuba:stomp kick:feet drum:iron clack:tick
        play B toy:tune clarinet:tune-12 accordion:held tuba:stomp kick:feet clack:tick
        play A clarinet:tune+12 bassoon:tune toy:answer pizz:chug tuba:stomp kick:feet drum:iron clack:tick
        """;

    /// <summary>Thinking with your fingertips: a kalimba goes round while the vibes look for the next idea.</summary>
    const string MATCH3 = """
        tempo 112
        swing 54
        level -2
        part kalimba Kalimba -6 -22 25 f4
        part vibes Vibes 1 15 35
        part marimba Marimba 1 10 20
        part flute Flute -12 -10 35
        part pad Pad -7 0 40 chorus c4
        part bass Bass 1 0 5
        part shaker Shaker -5 25 8
        part block Block -6 -30 15
        part kick Kick -12 0 4

        round ~ 1.23.23. | 1.23.2.3
        held ~ x_______
        low ~ r__r__q_
        deep ~ r_____q_
        shake ~ o.xoo.xo
        knock ~ ...x..x.
        heart ~ x...x...

        section A
        chords F | Fmaj7 | Bbmaj7 | Bbmaj7 | Gm7 | Am7 | Bbmaj7 | C7sus
        tune = ._ c5_ f_ a_ | g5___ e_ ._ | ._ d5_ f_ a_ | g5_ f_ d___
        tune = ._ bb4_ d5_ f_ | e5___ c_ ._ | d5_ f_ a_ c6_! | bb5_ g_ f___

        section B
        chords Dm7 | Bbmaj7 | F/A | C | Dm7 | Bbmaj7 | Gm7 | C7
        tune = f5_ a4 d5 f__ e | d5_ f4 bb d5__ c | c5_ f4 a d5__ c | e5_ g4 c5 e_ ._
        tune = f5_ a4 d5 a__! g | f5_ bb4 d5 f__ d | bb4_ d5 f g_ f_ | e5___ .___
        under = a4_______ | f4_______ | f4_______ | g4_______ | a4_______ | bb4_______ | bb4_______ | bb4___ g___

        play A vibes:tune kalimba:round bass:deep
        play A vibes:tune kalimba:round pad:held bass:low shaker:shake kick:heart@-3
        play B marimba:tune kalimba:round@-3 pad:held bass:low shaker:shake block:knock kick:heart
        play B marimba:tune flute:under vibes:held@-6 bass:low shaker:shake block:knock kick:heart
        """;
}
