using System.Globalization;
using System.Text.RegularExpressions;

namespace Tarsovin.Tools;

/// <summary>Finds the volume at which the code plays a sound, for sounds that did not occur in the games.</summary>
static class SoundCalls
{
    /// <summary>The gain of the loudest call, with its channel's volume. A computed volume counts as 1.</summary>
    public static float GainOf(string sound)
    {
        var services = FoundationServices.sharedInstance;
        return sound == services.GetClickSound() || sound == services.GetClackSound()
            ? SoundController.sharedInstance.UIChannel.volume
            : CallsFor(sound).Select(GainIn).DefaultIfEmpty(SoundController.sharedInstance.SFXChannel.volume).Max();
    }

    static IEnumerable<string> CallsFor(string sound) =>
        from file in GameSource.All
        from call in file.Matches("""SoundController\.Play\([^()]*\)""")
        where file.NamesIn(call).Contains(sound)
        select call;

    static float GainIn(string call)
    {
        var sounds = SoundController.sharedInstance;
        var volume = Regex.Match(call, @"vol: ([0-9.]+)f");
        return (call.Contains("Group.ui") ? sounds.UIChannel : sounds.SFXChannel).volume
            * (volume.Success ? float.Parse(volume.Groups[1].Value, CultureInfo.InvariantCulture) : 1);
    }
}
