using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Tarsovin.Engine.Sdl;

/// <summary>
/// The user's language. .NET cannot report it, because the game runs in invariant globalisation mode.
/// </summary>
static class SystemLocale
{
    /// <summary>Returns a code such as "de" or "zh-TW", or "" if the system does not specify a language.</summary>
    public static string Read() => FromEnvironment() ?? FromSdl();

    // SDL ignores LC_ALL and LC_MESSAGES, which take precedence over LANG.
    static string? FromEnvironment() =>
        new[] { "LC_ALL", "LC_MESSAGES" }
            .Select(Environment.GetEnvironmentVariable)
            .FirstOrDefault(value => !string.IsNullOrEmpty(value))
            ?.Split('.', '@')[0] switch
        {
            "C" or "POSIX" => "",
            var name => name?.Replace('_', '-'),
        };

    static unsafe string FromSdl()
    {
        var locales = SDL_GetPreferredLocales(null);
        if (locales == null)
            return "";
        string name = locales[0] == null ? "" : $"{Text(locales[0]->language)}-{Text(locales[0]->country)}";
        SDL_free(locales);
        return name.TrimEnd('-');
    }

    static unsafe string? Text(byte* utf8) => Marshal.PtrToStringUTF8((nint)utf8);
}
