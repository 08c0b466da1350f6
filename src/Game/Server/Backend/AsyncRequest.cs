/*
 * Wraps an operation with two callbacks in a task that completes on either of them.
 */
namespace Torvik.Quenbar.Server;

/// <summary>Makes one operation that calls back awaitable. Afterwards exactly one of result and error is set.</summary>
public sealed class AsyncRequest<TRequest, TResult, TError>(AsyncRequest<TRequest, TResult, TError>.AsyncRequestDelegate operation)
{
    /// <summary>
    /// It can complete only once, so each call needs its own instance.
    /// </summary>
    readonly TaskCompletionSource _done = new();

    public delegate void AsyncRequestDelegate(TRequest request, Action<TResult> resultCallback, Action<TError> errorCallback);

    public TResult? RequestResult { get; private set; }

    public TError? RequestError { get; private set; }

    public void PerformOperation(TRequest request) => operation(
        request,
        result =>
        {
            RequestResult = result;
            _done.TrySetResult();
        },
        error =>
        {
            // An error also completes the task normally, so awaiting it does not throw; the caller
            // must look at the error.
            RequestError = error;
            _done.TrySetResult();
        });

    /// <summary>
    /// A callback that comes before the await is not lost, because the task is then already
    /// complete.
    /// </summary>
    public async Task<(TResult? Result, TError? Error)> SendRequest(TRequest request)
    {
        PerformOperation(request);
        await _done.Task;
        return (RequestResult, RequestError);
    }
}
