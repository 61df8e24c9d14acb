using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Tarsovin.Engine.Sdl;

/// <summary>The user's language. The runtime cannot tell it, as it runs without culture data.</summary>
static class SystemLocale
{
    /// <summary>Such as "de" or "zh-TW"; empty when the system names none.</summary>
    public static string Read() => Overridden() ?? Preferred();

    // SDL reads only LANG and LANGUAGE, which these two outrank.
    static string? Overridden() =>
        new[] { "LC_ALL", "LC_MESSAGES" }
            .Select(Environment.GetEnvironmentVariable)
            .FirstOrDefault(value => !string.IsNullOrEmpty(value))
            ?.Split('.', '@')[0]
            .Replace('_', '-');

    static unsafe string Preferred()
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
