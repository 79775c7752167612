/*
 * Turns a tag and its sub-tag into a recipe: how long the effect lives, and one particle style for
 * each layer. Family takes both from the path and asks for the recipe whenever its builder runs;
 * EffectBody then makes a particle system of each layer, and Effect takes the recipe's seconds as
 * its Duration. The layers start from the shared ways of moving, such as Burst or Rise, and a with
 * clause changes only the layer it follows. The recipe's seconds end the whole object, while
 * Seconds inside a layer belongs to that layer's style alone.
 */
namespace Varoland;

/// <summary>The recipes by tag.</summary>
static partial class Effects
{
    /// <summary>
    /// The sub-tag is what remains of the lower-case name once the tag and the underscores after it
    /// are cut off: "windy_3" gives WINDY and "3", a plain "windy" gives an empty string. Arms are
    /// tried from the top, so one with a when clause must stand before the plain arm of its tag.
    /// Where an arm doesn't look at the sub-tag, its variants share one look; LEAVES and
    /// PILE_OF_LEAVES hand it to Foliage for their colours instead, where "4" means Autumn and an
    /// unknown one Green. There is no arm for the rest, so a tag without its own throws when its
    /// effect is built.
    /// </summary>
    static EffectRecipe Recipe(EffectTag tag, string sub) =>
        tag switch
        {
            EffectTag.CASH_IN => new(
                0,
                Of("note") with
                {
                    Rate = 14,
                    Size = (0.55f, 0.75f),
                    Direction = 90,
                    Spread = 50,
                    Speed = (2.4f, 4),
                    Pull = new(0, -5),
                    Life = (0.9f, 1.2f),
                    Spin = (-140, 140),
                }
            )
            {
                // With 0 seconds Init sets no end, so the notes go on until the owner stops them.
                // CreateCurrencyEffect does so through DestroyDelayed: for a duration of 2, Loop
                // is switched off and emission stops after 2 seconds, and the object goes after 2
                // more, which leaves the last notes, living 1.2 seconds at most, time to fall. It
                // also puts the currency's icon in place of the "note" picture when it finds one,
                // and reaches for the first layer only, so a second layer here would keep its own
                // picture.
                Loop = true,
            },
            EffectTag.CLEAN_UP => new(
                1.4f,
                Burst(9, 0.26f, "spark", Color.White, Shine),
                Burst(6, 0.42f, "puff", Dust) with
                {
                    Pull = default,
                    Alpha = 0.8f,
                }
            ),
            EffectTag.CONFETTI => new(
                4,
                Burst(60, 0.16f, "paper", Party) with
                {
                    Speed = (2, 6),
                    Life = (1.8f, 3.2f),
                    Drag = 0.8f,
                    Pull = new(0, -2.2f),
                    Spin = (-500, 500),
                    Shrink = 1,
                }
            ),
            EffectTag.BALLONS => new(
                5,
                Rise(3, 0.5f, "balloon", Party) with
                {
                    Burst = 3,
                    Seconds = 1.6f,
                    Speed = (0.7f, 1.1f),
                    Life = (3, 3.4f),
                    Shrink = 1,
                    Sway = 0.18f,
                }
            ),
            EffectTag.RAIN => new(0, Fall(260, 0.46f, 16, "drop") with { Sway = 0, Turn = 0, Spin = 0, Alpha = 0.9f })
            {
                // Fall sets the life to 14 / speed, so that a drop covers about 14 units however
                // fast it is: here 14 / 16 = 0.875 seconds, for the snow below 14 / 1.5 = about
                // 9.3. Prewarm lets the fall begin as if it had long been running; without it the
                // window would start empty and, with snow, take seconds to fill. Sway, Turn and
                // Spin are set to 0 because Fall tumbles its pictures, which suits flakes but not
                // drops.
                Loop = true,
                Prewarm = true,
            },
            EffectTag.SNOW => new(0, Fall(9, 0.26f, 1.5f, "flake") with { Alpha = 0.9f }) { Loop = true, Prewarm = true },
            EffectTag.WAVES => new(
                2.2f,
                Of("ripple") with
                {
                    Burst = 2,
                    Rate = 1.4f,
                    Size = (0.4f, 0.7f),
                    Speed = 0,
                    Life = 1.2f,
                    Shrink = 2.4f,
                    Alpha = 0.7f,
                },
                Twinkle(3, 0.3f, new(0.4f, 0.15f), "wave")
            ),
            EffectTag.LEAVES => new(
                3.5f,
                Burst(14, 0.26f, "leaf", Foliage(sub)) with
                {
                    Life = (1.4f, 2.6f),
                    Sway = 0.2f,
                    Drag = 0.85f,
                    Pull = new(0, -1.2f),
                    Shrink = 1,
                }
            ),
            EffectTag.FLOWERS => new(2.6f, Burst(9, 0.28f, "flower", Party) with { Life = (1.2f, 2), Sway = 0.1f, Shrink = 0.8f }),
            EffectTag.EXHAUST => new(0, Rise(5, 0.28f, "puff", Smoke) with { StaysBehind = true, Alpha = 0.5f, Speed = (0.2f, 0.4f) })
            {
                // Goes on until its owner ends it, as the recipe has no seconds. The slower speed
                // replaces that of Rise while its life of 1 to 1.8 seconds stays, so a puff climbs
                // about 0.4 * 1.8 = 0.72 units at the most. This is the only recipe that sets
                // StaysBehind.
                Loop = true,
            },
            EffectTag.REWARD => new(0, Twinkle(9, 0.4f, new(0.7f, 0.7f), "star"), Twinkle(8, 0.3f, new(0.8f, 0.8f), "spark", Shine))
            {
                // Loop stands on the recipe and not on a layer: EffectBody copies it to the
                // particle system of each, so stars and sparks both go on. A single layer can't be
                // made to run out here while the other continues. The stars name no colour, for
                // which Of puts in white; the sparks are tinted with Shine and spread over a
                // slightly wider room, 0.8 against 0.7.
                Loop = true,
            },
            EffectTag.SPAWN => new(
                1.2f,
                Burst(10, 0.5f, "puff", Color.White, Steam) with
                {
                    Speed = (0.5f, 1.3f),
                    Pull = new(0, 0.4f),
                    Shrink = 1.3f,
                    Alpha = 0.9f,
                },
                Burst(5, 0.22f, "star") with
                {
                    Pull = default,
                }
            ),
            EffectTag.TREASURE => new(
                2,
                Burst(14, 0.3f, "coin") with
                {
                    Direction = 90,
                    Spread = 40,
                    Speed = (2, 3.6f),
                    Pull = new(0, -5),
                    Shrink = 1,
                },
                Flash(1.1f, "glow", Shine)
            ),
            EffectTag.DRAG_ITEM => new(0, Twinkle(12, 0.26f, new(0.5f, 0.5f), "spark", Shine, Color.White)) { Loop = true },
            EffectTag.SLOT_MACHINE_LEVER => new(0, Rise(7, 0.24f, "star") with { Speed = (0.8f, 1.4f), Life = (0.5f, 0.9f), Shrink = 0.4f })
            {
                // Speed and life are changed together: Rise alone reaches about 0.7 * 1.8 = 1.26
                // units, and 1.4 * 0.9 is 1.26 as well. The stars therefore climb as high as other
                // rising things, but in half the time. Changing only one of the two values moves
                // the height.
                Loop = true,
            },
            EffectTag.SLOT_MACHINE_ITEM => new(
                1.4f,
                Flash(1.6f, "ring", Kit.Sun),
                Burst(12, 0.26f, "star") with
                {
                    Speed = (1.4f, 2.6f),
                    Pull = default,
                }
            ),
            EffectTag.SHELF_FILL_UP => new(
                1.4f,
                Rise(0, 0.26f, "refill") with
                {
                    Burst = 1,
                    Shrink = 1,
                    Size = 0.4f,
                    Life = 1,
                },
                Burst(10, 0.2f, "spark", Color.White, Kit.Green)
            ),
            EffectTag.SHELF_ROTTEN => new(
                0,
                Of("fly") with
                {
                    Rate = 2.2f,
                    Size = (0.08f, 0.12f),
                    Speed = (0.1f, 0.4f),
                    Life = (1, 1.8f),
                    Room = new(0.3f, 0.2f),
                    Sway = 0.16f,
                },
                Rise(1.4f, 0.22f, "puff", Color.Parse("9DB45A")) with
                {
                    Alpha = 0.45f,
                }
            )
            {
                // Flies and haze last as long as the shelf's owner lets them, unless CreateEffect
                // is given a duration above 0, which takes the place of the recipe's 0 and ends
                // both layers together. The paths shelf_rotten_m1 to shelf_rotten_m5 all come
                // here, with "m1" to "m5" as a sub-tag that changes nothing.
                Loop = true,
            },
            EffectTag.SHELF_SPARKLES => new(
                0,
                Twinkle(1.6f, 0.2f, new(0.36f, 0.26f), "spark", Shine, Color.White) with
                {
                    Life = (0.7f, 1.1f),
                }
            )
            {
                // The five variants m1 to m5 share this look too. Twinkle draws sizes from half
                // the given one upwards, here 0.1 to 0.2, and the longer life replaces its 0.5 to
                // 1 second, so that the few sparks of this low rate stay visible for longer.
                Loop = true,
            },
            EffectTag.UPGRADE_BUTTON => new(0, Rise(4, 0.24f, "up", Kit.Green, Shine) with { Room = new(0.6f, 0.2f), Shrink = 0.8f })
            {
                // Sizes are in world units here as well, although the effect may stand on a
                // button. Below an object with a Rect, EffectBody scales the layer by 65, so an
                // arrow of 0.24 becomes 0.24 * 65 = 15.6 canvas units. Writing canvas units into
                // the recipe would enlarge them twice.
                Loop = true,
            },
            EffectTag.NEW_CONTENT_TAB => new(0, Twinkle(4, 0.26f, new(0.24f, 0.26f), "star")) { Loop = true },
            EffectTag.NEW_CONTENT_ITEM => new(0, Twinkle(6, 0.28f, new(0.9f, 1), "spark", Shine, Kit.Sun)) { Loop = true },
            EffectTag.NEW_CONTENT_UPGRADE => new(
                1.8f,
                Burst(12, 0.3f, "up", Kit.Green, Kit.Sun) with
                {
                    Direction = 90,
                    Spread = 50,
                    Pull = default,
                    Spin = 0,
                    Turn = 0,
                },
                Flash(1.8f, "glow", Shine)
            ),
            EffectTag.NEW_CONTENT_ELEMENT => new(
                1.8f,
                Flash(1.2f, "ring", Kit.Sun),
                Burst(12, 0.26f, "star") with
                {
                    Direction = 90,
                    Spread = 70,
                },
                Twinkle(16, 0.34f, new(0.6f, 0.45f), "spark", Shine, Color.White) with
                {
                    Burst = 8,
                    Seconds = 1.5f,
                }
            ),
            EffectTag.BAKE_SMOKE => new(3, Rise(9, 0.5f, "puff", Color.Parse("6E6675"), Smoke) with { Seconds = 1.6f, Alpha = 0.75f }),
            EffectTag.RUBBISH => new(
                1.2f,
                Burst(5, 0.16f, "paper", Dust, Color.White) with
                {
                    Speed = (0.6f, 1.2f),
                },
                Burst(4, 0.3f, "puff", Dust) with
                {
                    Pull = default,
                    Alpha = 0.7f,
                }
            ),
            EffectTag.BOOSTER_1 => new(
                1.8f,
                Burst(7, 0.36f, "broom") with
                {
                    Direction = 90,
                    Spread = 70,
                },
                Burst(12, 0.24f, "bubble"),
                Flash(1.6f, "ring", Kit.Sky)
            ),
            EffectTag.BOOSTER_2 => new(
                1.8f,
                Burst(7, 0.36f, "refill") with
                {
                    Direction = 90,
                    Spread = 70,
                },
                Burst(12, 0.22f, "spark", Kit.Green),
                Flash(1.6f, "ring", Kit.Green)
            ),
            EffectTag.BOOSTER_3 => new(
                1.8f,
                Burst(8, 0.34f, "smile") with
                {
                    Direction = 90,
                    Spread = 70,
                },
                Burst(10, 0.24f, "heart"),
                Flash(1.6f, "ring", Kit.Coral)
            ),
            EffectTag.SOAP_BUBBLES when sub == "2" => new(
                3,
                Burst(16, 0.24f, "bubble") with
                {
                    Direction = 90,
                    Spread = 60,
                    Life = (1.2f, 2.6f),
                    Pull = new(0, 0.2f),
                    Shrink = 1,
                    Spin = 0,
                    Turn = 0,
                }
            ),
            EffectTag.SOAP_BUBBLES => new(0, Rise(2.4f, 0.2f, "bubble") with { Life = (1.8f, 3), Shrink = 1.2f, Sway = 0.14f, Spread = 30 })
            {
                // Takes the plain tag and sub-tag "1"; only "2" is caught by the arm above. The
                // two differ in how they end: that one bursts once and is destroyed after its 3
                // seconds, this one has no length and loops until its owner stops it. The WINDY
                // arms further down rest on the same order, with "2" and "3" before the plain one.
                Loop = true,
            },
            EffectTag.CLOWNS => new(
                2.4f,
                Burst(18, 0.2f, "ball", Party) with
                {
                    Direction = 90,
                    Spread = 60,
                    Speed = (2, 3.4f),
                    Pull = new(0, -4),
                    Shrink = 1,
                },
                Burst(16, 0.14f, "paper", Party)
            ),
            EffectTag.FLIES => new(
                3,
                Of("fly") with
                {
                    Rate = 9,
                    Seconds = 1.4f,
                    Size = (0.1f, 0.14f),
                    Speed = (0.2f, 0.6f),
                    Life = (1, 2),
                    Room = new(0.4f, 0.3f),
                    Sway = 0.2f,
                }
            ),
            EffectTag.TRASH => new(1.8f, Burst(4, 0.3f, "can"), Burst(3, 0.3f, "banana"), Burst(6, 0.18f, "paper", Color.White, Dust)),
            EffectTag.PETALS => new(
                3,
                Burst(16, 0.18f, "petal", Rose) with
                {
                    Life = (1.6f, 2.6f),
                    Sway = 0.2f,
                    Drag = 0.85f,
                    Pull = new(0, -0.9f),
                    Shrink = 1,
                }
            ),
            EffectTag.SUNFLOWER => new(
                2.4f,
                Burst(12, 0.2f, "petal", Kit.Sun, Kit.Coral) with
                {
                    Life = (1, 2),
                    Sway = 0.1f,
                    Drag = 0.85f,
                },
                Burst(3, 0.3f, "flower", Kit.Sun)
            ),
            EffectTag.WATER_FOUNTAIN => new(
                2.6f,
                Of("drop") with
                {
                    Rate = 34,
                    Seconds = 1.8f,
                    Size = (0.14f, 0.22f),
                    Direction = 90,
                    Spread = 13,
                    Speed = (2.4f, 3.2f),
                    Pull = new(0, -5.5f),
                    Life = 1.1f,
                }
            ),
            EffectTag.COMPACTOR_PRESS => new(
                1.2f,
                Burst(10, 0.5f, "puff", Dust, Smoke) with
                {
                    Pull = default,
                    Spread = 30,
                    Direction = 0,
                    Alpha = 0.8f,
                },
                Burst(7, 0.14f, "clod")
            ),
            EffectTag.SPARKLES => new(1.4f, Burst(16, 0.28f, "spark", Color.White, Shine, Kit.Sun) with { Pull = default }),
            EffectTag.MATCH3 => new(1.1f, Flash(0.9f, "ring", Color.White), Burst(9, 0.2f, "ball", Party) with { Life = (0.4f, 0.8f) }),
            EffectTag.WINDY when sub == "2" => new(
                4.5f,
                Blow(12, 0.24f, "petal", Rose),
                Blow(3, 1, "gust") with
                {
                    Alpha = 0.5f,
                    Turn = 0,
                    Spin = 0,
                }
            ),
            EffectTag.WINDY when sub == "3" => new(
                4.5f,
                Blow(12, 0.32f, "leaf", Autumn),
                Blow(3, 1, "gust") with
                {
                    Alpha = 0.5f,
                    Turn = 0,
                    Spin = 0,
                }
            ),
            EffectTag.WINDY => new(4.5f, Blow(5, 1, "gust") with { Alpha = 0.6f, Turn = 0, Spin = 0 }),
            EffectTag.PILE_OF_LEAVES => new(
                2.6f,
                Burst(26, 0.28f, "leaf", Foliage(sub)) with
                {
                    Direction = 90,
                    Spread = 60,
                    Speed = (1.4f, 3),
                    Life = (1, 2),
                    Sway = 0.14f,
                    Shrink = 1,
                }
            ),
            EffectTag.BATS => new(
                2.6f,
                Of("bat") with
                {
                    Burst = 7,
                    Size = (0.3f, 0.46f),
                    Direction = 80,
                    Spread = 55,
                    Speed = (1.4f, 2.6f),
                    Life = (1.4f, 2.2f),
                    Sway = 0.24f,
                    Room = new(0.2f, 0.1f),
                }
            ),
            EffectTag.STRAW => new(1.6f, Burst(18, 0.24f, "straw") with { Direction = 90, Spread = 60 }),
            EffectTag.SOIL => new(
                1.5f,
                Burst(13, 0.15f, "clod") with
                {
                    Direction = 90,
                    Spread = 45,
                    Speed = (1.2f, 2.4f),
                    Pull = new(0, -4.5f),
                    Shrink = 1,
                }
            ),
            EffectTag.BLOOMER => new(
                2.4f,
                Burst(6, 0.34f, "flower", Rose) with
                {
                    Speed = (0.5f, 1.1f),
                    Pull = default,
                    Life = (1.2f, 2),
                },
                Twinkle(10, 0.2f, new(0.4f, 0.3f), "spark", Shine)
            ),
            EffectTag.FEATHERS => new(
                5,
                Burst(6, 0.34f, "feather", Color.White, Color.Parse("D9C9B4")) with
                {
                    Life = (3, 4.5f),
                    Sway = 0.4f,
                    Speed = (0.4f, 1),
                    Drag = 0.8f,
                    Pull = new(0, -0.9f),
                    Shrink = 1,
                    Spin = (-30, 30),
                }
            ),
            EffectTag.STAR_ROTATE => new(
                2,
                Burst(8, 0.34f, "star") with
                {
                    Speed = (1, 1.4f),
                    Spin = 300,
                    Pull = default,
                    Drag = 0.6f,
                    Life = (1, 1.4f),
                }
            ),
        };
}
