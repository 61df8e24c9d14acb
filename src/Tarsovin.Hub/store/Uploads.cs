using System.Threading.RateLimiting;
using Microsoft.AspNetCore.Http.Features;

namespace Tarsovin.Hub;

/// <summary>
/// Receives files into a temporary folder, one at a time from each account, and has only two processed at once.
/// </summary>
public sealed class Uploads : IDisposable
{
    const int FormOverheadBytes = 4096;
    const int MaxProcessedAtOnce = 2;

    readonly PartitionedRateLimiter<Account> accounts = PartitionedRateLimiter.Create(
        (Account owner) =>
            RateLimitPartition.GetConcurrencyLimiter(owner.Id, _ => new() { PermitLimit = 1, QueueLimit = 20 })
    );
    readonly ConcurrencyLimiter work = new(new() { PermitLimit = MaxProcessedAtOnce, QueueLimit = int.MaxValue });

    public Uploads(DataFolder data) =>
        // The folder in which ASP.NET Core buffers the files of a form
        Environment.SetEnvironmentVariable("ASPNETCORE_TEMP", data.Prepare("uploads"));

    /// <summary>Waits for the account's other uploads, and calls back when the file has arrived.</summary>
    public async Task Take(HttpRequest request, Account owner, int maxBytes, Action<Stream> use)
    {
        var closing = request.HttpContext.RequestAborted;
        using var turn = await accounts.AcquireAsync(owner, 1, closing);
        if (!turn.IsAcquired)
            throw new Refusal("rate", "This account is sending too many files at once. Try again in a minute.")
            {
                Status = StatusCodes.Status429TooManyRequests,
                IsTransient = true,
            };

        request.HttpContext.Features.GetRequiredFeature<IHttpMaxRequestBodySizeFeature>().MaxRequestBodySize =
            maxBytes + FormOverheadBytes;
        if (!request.HasFormContentType || (await request.ReadFormAsync(closing)).Files["data"] is not { } file)
            throw new Refusal("invalid", "The form has no file named \"data\".");
        if (file.Length > maxBytes)
            throw new BadHttpRequestException("The file is too large.", StatusCodes.Status413PayloadTooLarge);

        using var place = await work.AcquireAsync(1, closing);
        await using var contents = file.OpenReadStream();
        use(contents);
    }

    public void Dispose()
    {
        accounts.Dispose();
        work.Dispose();
    }
}
