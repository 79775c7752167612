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
        string message = code switch
        {
            ErrorCode.None => "",
            ErrorCode.NoInternet => DialogManager.NoAnswer,
            _ => throw new ArgumentOutOfRangeException(nameof(code)),
        };
        Host.Log.Info("Set Error Message");
        ErrorMessage?.SetText(message);
    }
}
