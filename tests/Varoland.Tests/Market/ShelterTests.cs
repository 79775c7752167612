/*
 * Projects points in and around a 7 by 7 room onto the screen and asks the shelter whether weather
 * shows there: 0 inside and at the back wall, 1 beside the room or above it.
 */
namespace Varoland.Tests;

public sealed class ShelterTests : SmallHost
{
    [Theory]
    [InlineData(3, 0, 3, 0)]
    [InlineData(6.5f, 1.2f, 6.5f, 0)] // At the wall behind.
    [InlineData(-1, 0, 3, 1)]
    [InlineData(3, 0, -1, 1)]
    [InlineData(7, 2.5f, 7, 1)] // Above the walls.
    public void WeatherStaysOutOfTheRoomThatOneSees(float x, float height, float z, float shows)
    {
        CameraRig.Build();
        var room = new Shelter { Size = new(7, 7) };
        Make("Floor", room);
        host.Run(0.5);
        var pixel = host.Find<CameraController>()!.MainCamera.ToScreen(new(x, height, z));
        Assert.Equal(shows, room.Shows(new(pixel.X, pixel.Y)));
    }
}
