namespace Varoland;

public sealed class ErrorView : ViewBase
{
    public enum ErrorCode
    {
        None = 0,
        NoInternet = 1,
    }

    public LocalizedText? ErrorMessage { get; set; }

    public void SetError(ErrorCode code)
    {
        string key = code switch
        {
            ErrorCode.None => "",
            ErrorCode.NoInternet => "dialog_error_no_connection_message",
            _ => throw new ArgumentOutOfRangeException(nameof(code)),
        };
        Host.Log.Info("Set Error Message");
        if (key == "")
            ErrorMessage?.SetText("");
        else
            ErrorMessage?.Key = key;
    }
}
