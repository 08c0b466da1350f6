using Torvik.Quenbar.Protocol;

namespace Torvik.Quenbar.Server;

/// <summary>One of the calls of <see cref="ServerHttpApi"/>.</summary>
public delegate void ServerCall<in TRequest, out TResult>(TRequest request, Action<TResult>? onResult, Action<ResultError>? onError);

/// <summary>The game server's calls, to be awaited. None of them throws: a failure is logged and gives null.</summary>
public static partial class ServerHttpApiAsync
{
    /// <summary>Makes any call awaitable, for whoever needs its error code.</summary>
    /// <exception cref="ServerHttpException">The call failed.</exception>
    public static Task<TResult> RequestApi<TRequest, TResult>(ServerCall<TRequest, TResult> api, TRequest request)
    {
        var source = new TaskCompletionSource<TResult>();
        api(request, result => source.TrySetResult(result), error => source.TrySetException(new ServerHttpException(error)));
        return source.Task;
    }

    public static void DebugLogError(Exception exception, string apiName) =>
        Report(exception, $"{apiName} 获取服务器数据失败 Error = {exception.Message}");

    /// <param name="name">Begins the line about a failure; without one the whole exception is logged.</param>
    static async Task<TResult?> Ask<TRequest, TResult>(
        ServerCall<TRequest, TResult> api, TRequest request, string? name = null, Action? failed = null) where TResult : class
    {
        try { return await RequestApi(api, request); }
        catch (Exception error)
        {
            if (name == null) Report(error, error.ToString());
            else DebugLogError(error, name);
            failed?.Invoke();
            return null;
        }
    }

    /// <summary>A success counts also when its answer has no data.</summary>
    static Task<ResultEmpty?> AskForNothing<TRequest>(ServerCall<TRequest, ResultEmpty> api, TRequest request, string name) =>
        Ask<TRequest, ResultEmpty>((sent, onResult, onError) => api(sent, _ => onResult?.Invoke(new()), onError), request, name);

    static void Report(Exception error, string line)
    {
        if (error is ServerHttpException { ErrorMessage: ServerHttpApiRequest.NotLoggedIn }) Log.Notice(line);
        else Log.Error(line);
    }
}

public sealed class ServerHttpException(ResultError error) : Exception
{
    public int HttpCode { get; } = error.HttpCode;

    public string ErrorMessage { get; } = error.ErrorMessage;

    public int ErrorCode { get; } = error.ErrorCode;
}
