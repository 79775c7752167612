/*
 * Downloads the product list and its pictures from the test server into a temporary data folder,
 * and checks what is fetched again on later loads. Load starts one download, waits for its final
 * event and returns the event, the products and each progress report. The area country code
 * decides which list comes, and without one the download fails.
 */
namespace Varoland.Tests;

public sealed class EanDownloaderTests() : OnlineHost(Folder())
{
    static string Folder() => Directory.CreateTempSubdirectory("eans").FullName;

    (DownloadEvent Event, EANEntity[] Products, List<float> Progress) Load()
    {
        var progress = new List<float>();
        var (happened, products) = Answer<DownloadEvent, object[]?>(done =>
            DownloadManager.GetInstance().StartDownload<EanDownloader>((_, payload, e) => done(e, payload), (_, p) => progress.Add(p))
        );
        return (happened, [.. products!.Cast<EANEntity>()], progress);
    }

    [Fact]
    public void ProductsComeWithTheirPicturesAndStay()
    {
        Assert.Equal(DownloadEvent.FAILED, Load().Event);

        TheLanguage.AreaCountryCode = Language.DE;
        var (happened, products, progress) = Load();
        Assert.Equal(DownloadEvent.SUCCESS, happened);
        // One report comes at the start and one for each picture, so three products would give
        // four reports, from 0 to 1.
        Assert.Equal((products.Length + 1, 0, 1), (progress.Count, progress[0], progress[^1]));
        Assert.All(products, static p => Assert.NotNull(p.Icon));
        Assert.Contains(products, static p => p.Name == "Bananen");
        Assert.Equal(512, Pixels.Decode(File.ReadAllBytes(products[0].IconPath))!.Width);

        // Nothing is new: only the list is asked for, and a picture that is missing.
        File.Delete(products[0].IconPath);
        var (_, again, steps) = Load();
        // One deleted file is the only picture left to fetch, so its arrival takes the progress
        // from 0 straight to 1.
        Assert.Equal([0, 1], steps);
        Assert.Equal((products[1].Code, products.Length), (again[1].Code, again.Length));
        Assert.NotNull(again[0].Icon);

        // In another country all of it is.
        TheLanguage.AreaCountryCode = Language.EN;
        Assert.Contains(Load().Products, static p => p.Name == "Bananas");
        Assert.True(File.Exists(products[0].IconPath));
    }

    [Fact]
    public void ACodeLeadsToNoOtherFolder()
    {
        var list = new EANEntityList();
        // A code is used to make a file name, so one with parent folders in it must still give a
        // path directly inside the image directory.
        list.Update(new() { Eans = [new() { EC = "../../../.profile" }] }, 1);
        Assert.Equal(SaveUtils.GetImageDirectory(), Path.GetDirectoryName(Path.GetFullPath(list.Items[0].IconPath)));
    }

    public override void Dispose()
    {
        // The folder's name is read while the host still exists, and the folder is deleted only
        // after the host has let go of it.
        string folder = host.Options.DataFolder!;
        base.Dispose();
        Directory.Delete(folder, true);
    }
}
