namespace Ostrevalde.RequestHandler;

/// <summary>Follows one request from its start. Who asked may keep it and look at it in any frame.</summary>
public sealed class RequestAsyncOp(int requestId, string requestMethod)
{
    public enum OpErrorType { None, Network, Other, Cancelled }

    public int RequestId => requestId;
    public string RequestMethod => requestMethod;
    public bool IsWorking { get; internal set; } = true;
    public bool IsSuccess => ErrorType == OpErrorType.None;
    public bool IsCancelled => ErrorType == OpErrorType.Cancelled;
    public OpErrorType ErrorType { get; private set; }
    public string? ErrorMessage { get; private set; }

    public void SetCancelled()
    {
        ErrorType = OpErrorType.Cancelled;
        ErrorMessage = "Request cancelled";
    }
    public void SetError(string? message)
    {
        ErrorType = OpErrorType.Other;
        ErrorMessage = message;
    }
    public void SetNetworkError(string? message)
    {
        ErrorType = OpErrorType.Network;
        ErrorMessage = message;
    }
}
