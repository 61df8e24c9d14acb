using System.Collections;
using System.Security.Cryptography;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using SkiaSharp;
using Tarsovin.Hub.Protocol;

namespace Tarsovin.Tools;

/// <summary>Drives the account and store clients in the running host, and waits for each answer.</summary>
public sealed class Publisher(string root)
{
    const int IconWidth = 1024;
    const int MinIconHeight = 456;

    static readonly JsonSerializerOptions JsonOptions = new()
    {
        WriteIndented = true,
        NewLine = "\n",
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    public VantorUser User { get; } = new(root);

    VantorUGC Store => new(root, User);

    /// <summary>Registers an account and logs in, for tests and tours.</summary>
    public static Publisher SignUp(string root, string name)
    {
        var publisher = new Publisher(root);
        var (email, password) = ($"{name}@example.org", RandomNumberGenerator.GetHexString(20));
        publisher.Register(email, name, password);
        var result = publisher.LogIn(email, password);
        return result.HasError() ? throw new IOException(result.GetLocalisedError()) : publisher;
    }

    public Error Register(string email, string name, string password) =>
        Await<Error>(done => User.Register(email, name, password, done));

    public Error LogIn(string email, string password) => Await<Error>(done => User.Login(email, password, done));

    public Error LogOut() => Await<Error>(User.Logout);

    /// <summary>Puts the scenario in the store, or updates it if the folder's "publish.json" names one.</summary>
    /// <remarks>Sets the scenario's date first, by which the game detects saved games from an older version.</remarks>
    public Error Publish(string folder)
    {
        folder = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder));
        var loaded = ScenarioLoader.Read(folder);
        if (!loaded.TryGet(out var scenario))
            return new(loaded);
        var contents = new DirectoryInfo(folder).EnumerateFileSystemInfos("*", SearchOption.AllDirectories);
        if (contents.FirstOrDefault(it => it.LinkTarget != null) is { } link)
            return new(
                $"{link.FullName} is a link, and might publish what is not in the folder. Replace it with a copy."
            );
        SetDate(folder, scenario.meta.ticksLastSaved = DateTime.UtcNow.Ticks);

        var record = Scenario.CreateNewServerMeta(scenario, User);
        record.visibility = (VantorUGC.Visibility)scenario.meta.scenarioVisibility;
        if (!ulong.TryParse(PublishItem.LoadLocalItem(folder)?.publishId, out record.id))
        {
            // Store the id first, so that a second attempt after a failure updates the same record.
            record.id = BitConverter.ToUInt64(RandomNumberGenerator.GetBytes(sizeof(ulong))) | 1;
            if (SaveItem(isPublished: false) is var saving && saving.HasError())
                return saving;
        }
        var result = Await<Error>(done =>
            Store.PublishOrUpdateScenario(folder, iconPath: "", record, it => done(it.Demote()))
        );
        if (result.HasError())
            return WithoutPrefix(result);
        result = SaveItem(isPublished: true);
        return result.HasError() ? result : SendIcon(IconOf(scenario), record.id);

        Error SaveItem(bool isPublished) =>
            PublishItem.SaveLocalItem(
                folder,
                new(
                    $"{record.id}",
                    isPublished,
                    (PublishItem.Visibility)record.visibility,
                    scenario.meta.ticksLastSaved,
                    isPublished ? scenario.meta.title : ""
                )
            );
    }

    // Does not use the game's client, because that publishes a scenario without its picture if the picture has a fault.
    Error SendIcon(string file, ulong id)
    {
        if (file == "")
            return Error.none;
        string url = $"{root}/scenarios?type=icon&sid={User.sessionId}&steamId={id}";
        var request = WebRequest.PostFile(url, "data", File.ReadAllBytes(file));
        var reply = Await<VantorServer.Response>(done => Coroutines.Start(Send(done)));
        return reply.hasError
            ? new($"The scenario is in the store, but not its picture. Solve this, and publish it again: {reply.error}")
            : Error.none;

        IEnumerator Send(Action<VantorServer.Response> done)
        {
            yield return request.Send();
            VantorServer.HandleResponse(request, done);
        }
    }

    static Error WithoutPrefix(Error fault) =>
        new(Regex.Replace(fault.GetLocalisedError() ?? "", @"^Server response has error of type \w+: ", ""));

    public Error Unpublish(string folder)
    {
        folder = Path.GetFullPath(folder);
        if (PublishItem.LoadLocalItem(folder) is not { } item)
            return new($"{folder} has no {PublishItem.filename}, so it has not been published from here.");
        var result = Await<Error>(done => Store.DeleteScenario(item.publishId, (_, it) => done(it)));
        return result.HasError()
            ? result
            : PublishItem.SaveLocalItem(
                folder,
                new(item.publishId, false, item.visibility, item.localTicksLastPublished, item.title)
            );
    }

    /// <summary>
    /// Returns an error if the folder was published with another title. It may be a copy of that scenario's folder, and
    /// would replace or remove the original.
    /// </summary>
    public static Error CheckTitle(string folder, string title) =>
        PublishItem.LoadLocalItem(folder) is { title: { Length: > 0 } published } && published != title
            ? new(
                $"""
                {PublishItem.filename} in this folder stands for '{published}', which players may have.
                If '{title}' is another scenario, delete {PublishItem.filename}. If it is the same one, add --renamed.
                """
            )
            : Error.none;

    // Changes only the date in the author's file.
    static void SetDate(string folder, long ticks)
    {
        string file = Path.Combine(folder, MetaVariables.filename);
        var meta = JsonNode.Parse(File.ReadAllText(file), documentOptions: new() { AllowTrailingCommas = true });
        meta?[nameof(MetaVariables.ticksLastSaved)] = ticks;
        AtomicFile.Write(file, Encoding.UTF8.GetBytes(meta?.ToJsonString(JsonOptions) + "\n"));
    }

    // Returns the scenario's own picture file, or a reduced copy if the file is too large for the hub or the picture is
    // one of the game's. Returns an empty text if there is no picture.
    static string IconOf(Scenario scenario)
    {
        string preview = scenario.meta.preview;
        string? own = scenario.TryGetImagePath(preview, out var path) && File.Exists(path) ? path : null;
        if (own != null && new FileInfo(own).Length <= HubLimits.IconBytes)
            return own;
        var picture =
            own != null ? Picture.DecodeThumbnail(File.ReadAllBytes(own))
            : preview != "" ? Resources.Find<Picture>(preview)
            : null;
        if (picture == null)
            return "";
        string file = Path.Combine(Application.DataFolder, "icon.jpg");
        // Only the middle of a very wide picture, such as the game's scenes, so that it stays sharp.
        int height = Math.Max(MinIconHeight, IconWidth * picture.Height / picture.Width);
        float width = (float)height * picture.Width / picture.Height;
        using var icon = SKSurface.Create(new SKImageInfo(IconWidth, height));
        picture.Draw(icon.Canvas, SKRect.Create((IconWidth - width) / 2, 0, width, height));
        using var encoded = icon.Snapshot().Encode(SKEncodedImageFormat.Jpeg, 90);
        File.WriteAllBytes(file, encoded.ToArray());
        return file;
    }

    static T Await<T>(Action<Action<T>> begin)
        where T : class
    {
        var host = Host.Current ?? throw new InvalidOperationException("No host is running.");
        T? answer = null;
        begin(it => answer = it);
        while (answer == null)
            host.Step();
        return answer;
    }
}
