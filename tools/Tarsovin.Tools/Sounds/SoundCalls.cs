using System.Globalization;
using System.Text.RegularExpressions;

namespace Tarsovin.Tools;

/// <summary>How loudly the code asks for a sound, for those that no game happened to play.</summary>
static class SoundCalls
{
    /// <summary>The gain of the loudest call. One that works its volume out counts as full.</summary>
    public static float GainOf(string sound)
    {
        var services = FoundationServices.sharedInstance;
        return sound == services.GetClickSound() || sound == services.GetClackSound()
            ? SoundController.sharedInstance.UIChannel.volume
            : CallsFor(sound)
                .Select(GainAskedBy)
                .DefaultIfEmpty(SoundController.sharedInstance.SFXChannel.volume)
                .Max();
    }

    static IEnumerable<string> CallsFor(string sound) =>
        from file in GameSource.All
        from call in file.Matches("""SoundController\.Play\([^()]*\)""")
        where file.NamesIn(call).Contains(sound)
        select call;

    static float GainAskedBy(string call)
    {
        var sounds = SoundController.sharedInstance;
        var volume = Regex.Match(call, @"vol: ([0-9.]+)f");
        return (call.Contains("Group.ui") ? sounds.UIChannel : sounds.SFXChannel).volume
            * (volume.Success ? float.Parse(volume.Groups[1].Value, CultureInfo.InvariantCulture) : 1);
    }
}
