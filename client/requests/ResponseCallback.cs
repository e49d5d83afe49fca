namespace Ostrevalde.Client;

/// <summary>The status alone is the answer.</summary>
public sealed class ResponseCallback(int[] codes, Action? success) : ResponseHandler.Callback(codes)
{
    public override void InvokeCallback() => success?.Invoke();
}

public sealed class ResponseCallbackRaw(int[] codes, Action<Response>? success) : ResponseHandler.Callback(codes)
{
    Response? response;

    public override bool ProcessResponse(Response response)
    {
        this.response = response;
        return true;
    }

    public override void InvokeCallback() => success?.Invoke(response!);
}

public sealed class ResponseCallbackJson<T>(int[] codes, Action<T>? success) : ResponseHandler.Callback(codes)
{
    T? answer;

    public override bool ProcessResponse(Response response) => JsonUtils.TryParse(response.RawMessage, out answer);
    public override void InvokeCallback() => success?.Invoke(answer!);
}
