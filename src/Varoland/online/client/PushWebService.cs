namespace Varoland;

/// <summary>Lets the server send a message to a device, for developers.</summary>
public sealed class PushWebService : VaroWebService
{
    public void CreatePushNotification(string? registrationId, string title, string message, Action<bool>? callback)
    {
        Log($"Varo Service - CreatePushNotification: [title: {title}, message: {message}]");
        Send(
            "POST",
            "push",
            null,
            WireFormat.Write(
                new
                {
                    Id = registrationId,
                    Title = title,
                    Message = message,
                }
            ),
            (code, _, _, _) => callback?.Invoke(IsSuccess(code)),
            isSecret: true
        );
    }
}
