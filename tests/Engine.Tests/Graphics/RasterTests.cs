/*
 * Checks how drawn pictures are kept: in the data folder between hosts, in memory by density,
 * trimmed to what is painted, and given up when unused. Get asks for a picture, the drawing runs
 * on other threads, Settle waits for it, and a second Get returns the raster. The tests count or
 * record calls of the drawing functions to tell a fresh drawing from one that was stored or
 * scaled. Each test has a temporary folder of its own.
 */
using System.Collections.Concurrent;

namespace Engine.Tests;

public sealed class RasterTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("engine").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    sealed class Drawings(string version) : IPictures
    {
        /// <summary>
        /// A field and not a property, as Interlocked needs a reference to it; drawings may end on
        /// several threads.
        /// </summary>
        public int Drawn;
        public string Version => version;

        /// <summary>
        /// Gives a new Picture on each call, so a later host can know a stored one only by its
        /// path, not by the object.
        /// </summary>
        public Picture? Find(string path) => new(path, new(0, 0, 1, 1), density =>
            {
                Interlocked.Increment(ref Drawn);
                int side = (int)density;
                uint[] pixels = new uint[side * side];
                // No pixel is clear, so nothing can be trimmed and a density of 512 takes 512 *
                // 512 * 4 bytes. The square overflows from i = 46341 on and wraps; the top byte is
                // set to 255 all the same.
                for (int i = 0; i < pixels.Length; i++)
                    pixels[i] = 0xFF000000 | (uint)(i * i);
                return new(pixels, side, side, new(3, 4));
            }) { IsLasting = true };
    }

    /// <summary>
    /// Each call opens a new host on the shared folder, so nothing is left in memory from the call
    /// before. A result of 0 means the picture came from the folder, 1 that it was drawn.
    /// </summary>
    int DrawOnce(string version)
    {
        using var host = new Host(new() { DataFolder = folder });
        var drawings = new Drawings(version);
        host.Pictures = drawings;
        host.Rasters.Get(drawings.Find("Some/Thing")!, 64);
        host.Rasters.Settle();
        return drawings.Drawn;
    }

    [Fact]
    public void PicturesAreDrawnOncePerVersionOfTheDrawings()
    {
        Assert.Equal(1, DrawOnce("a"));
        Assert.Equal(0, DrawOnce("a"));
        Assert.Equal(1, DrawOnce("b"));
        // The old version's pictures went, and came again.
        Assert.Equal(1, DrawOnce("a"));
    }

    [Theory]
    [InlineData(0.2)]
    [InlineData(0.5)]
    [InlineData(0.99)]
    public void ADamagedPictureIsDrawnAgain(double place)
    {
        DrawOnce("a");
        // Other files may lie in the folder, too, but just one may belong to the pictures.
        string file = Assert.Single(Directory.GetFiles(folder, "*", SearchOption.AllDirectories), f => f.Contains("pictures"));
        byte[] content = File.ReadAllBytes(file);
        // Flips a single bit at the given share of the length, so damage is tried near the start,
        // in the middle and close to the end.
        content[(int)(content.Length * place)] ^= 1;
        File.WriteAllBytes(file, content);
        // The tuple is worked out from left to right: the first call draws again and replaces the
        // damaged file, the second finds it whole.
        Assert.Equal((1, 0), (DrawOnce("a"), DrawOnce("a")));
    }

    [Fact]
    public void WithoutAFolderForThemPicturesAreDrawnAllTheSame()
    {
        using var host = new Host(new() { DataFolder = folder });
        // No system has folders of that name.
        var drawings = new Drawings("\0");
        host.Pictures = drawings;
        host.Rasters.Get(drawings.Find("Some/Thing")!, 64);
        host.Rasters.Settle();
        Assert.Equal(1, drawings.Drawn);
        // Lines of other levels are allowed: a picture that can't be stored is no error.
        Assert.DoesNotContain(host.Log.Lines, static l => l.Level == LogLevel.Error);
    }

    [Fact]
    public void WhileTheSizeChangesTheNearestDensityStandsIn()
    {
        using var host = new Host();
        var drawings = new Drawings("a");
        var picture = drawings.Find("thing")!;
        host.Rasters.Get(picture, 64);
        host.Rasters.Settle();
        // With rests set to false the raster of density 64 is handed out for 50, and no new one is
        // begun, as the next line shows.
        Assert.Equal(64, host.Rasters.Get(picture, 50, rests: false)!.Density);
        Assert.Equal(0, host.Rasters.Pending);
        // Now the size rests, so density 50 itself is made.
        host.Rasters.Get(picture, 50);
        host.Rasters.Settle();
        Assert.Equal(50, host.Rasters.Get(picture, 50)!.Density);
        // Scaled, not drawn again.
        Assert.Equal(1, drawings.Drawn);
    }

    [Fact]
    public void WhatIsMissingIsDrawnBeforeWhatGetsFinerAndThatBeforeWhatComesNext()
    {
        using var host = new Host();
        using var gate = new SemaphoreSlim(0);
        var begun = new ConcurrentQueue<string>();
        var seen = Thing("seen");
        // This one now has a coarse raster, so asking for 64 later only makes it finer.
        host.Rasters.Get(seen, 16);
        host.Rasters.Settle();
        // All threads are busy, and then one of them has time for the others.
        int threads = Environment.ProcessorCount;
        for (int i = 0; i < threads; i++)
            host.Rasters.Get(Thing("slow", isSlow: true), 16);
        // The first picture and one slow one per thread have begun, so all threads now wait at the
        // gate.
        SpinWait.SpinUntil(() => begun.Count == threads + 1);
        begun.Clear();
        var next = Thing("next, and seen already");
        // The requests come in another order than the expected one. This picture is first only
        // prepared and then asked for, which must lift it above the one that gets finer.
        host.Rasters.Prepare(next, 16);
        host.Rasters.Prepare(Thing("next"), 16);
        host.Rasters.Get(Thing("missing"), 16);
        host.Rasters.Get(seen, 64);
        host.Rasters.Get(next, 16);
        // Lets one thread go. It takes the four waiting pictures one after the other, so the order
        // in which they begin is the order of their urgency.
        gate.Release();
        SpinWait.SpinUntil(() => begun.Count == 4);
        // Frees the threads that still wait, before the gate is disposed.
        gate.Release(threads);
        Assert.Equal(["missing", "next, and seen already", "seen", "next"], begun);

        Picture Thing(string name, bool isSlow = false) => new(name, new(0, 0, 1, 1), density =>
            {
                begun.Enqueue(name);
                if (isSlow)
                    gate.Wait();
                return new(new uint[(int)density * (int)density], (int)density, (int)density, default);
            });
    }

    [Fact]
    public void OnlyWhatIsPaintedTakesMemory()
    {
        using var host = new Host();
        var picture = new Picture("a small block in a large room", new(0, 0, 1, 1), static density =>
        {
            // Always 64 by 64, with only columns 40 to 49 and rows 20 to 23 painted.
            uint[] pixels = new uint[64 * 64];
            for (int y = 20; y < 24; y++)
                pixels.AsSpan(y * 64 + 40, 10).Fill(0xFFFFFFFF);
            return new(pixels, 64, 64, new(3, 4));
        });
        foreach (float density in new[] { 64, 48 })
        {
            host.Rasters.Get(picture, density);
            host.Rasters.Settle();
            var raster = host.Rasters.Get(picture, density)!;
            // The painted block is 10 by 4; a narrow margin is allowed, but not the 4096 pixels of
            // the whole.
            Assert.InRange(raster.Width * raster.Height, 1, 12 * 7);
            // One point in the block, then points 3 to the left, 3 above and 4 below it.
            Assert.Equal((false, true, true, true), (IsClear(45, 22), IsClear(37, 22), IsClear(45, 17), IsClear(45, 27)));
            // The last point lies far outside the raster and must count as clear.
            Assert.Equal((true, true), (IsClear(53, 22), IsClear(-100, 22)));

            // Turns a pixel into a place in the picture: the origin is pixel (3, 4), and rows
            // count down while the picture counts up. Pixel (45, 22) becomes (42 / 64, -18 / 64),
            // whichever density is asked.
            bool IsClear(int x, int y) => raster.IsClearAt(new((x - 3) / 64f, (4 - y) / 64f));
        }
    }

    [Fact]
    public void WhatIsNotShownGivesItsMemoryBack()
    {
        using var host = new Host();
        ((MemoryScreen)host.Screen).DrawsEachFrame = true;
        var drawings = new Drawings("a");
        for (int i = 0; i < 400; i++)
        {
            // A megabyte each.
            host.Rasters.Get(drawings.Find($"thing {i}")!, 512);
            host.Rasters.Settle();
            host.Frame();
            // Far fewer than the 400 megabytes asked for may stay, at most 170, yet the newest one
            // must be there.
            Assert.InRange(host.Rasters.Bytes, 1, 170 << 20);
        }
        // Frames in which nobody asks for a picture, so that none counts as shown when Release
        // comes.
        for (int i = 0; i < 4; i++)
            host.Frame();
        host.Rasters.Release();
        Assert.Equal(0, host.Rasters.Bytes);
    }
}
