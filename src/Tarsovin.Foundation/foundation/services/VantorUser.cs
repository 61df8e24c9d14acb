namespace com.vantorstudios.foundation;

/// <summary>The player's account on the web service.</summary>
public partial class VantorUser
{
    /// <summary>The name that the service reported; null when logged out.</summary>
    public string? username;

    /// <summary>What is kept of an account between runs. It never holds a password.</summary>
    [Serializable]
    public class Settings
    {
        public string? sessionId;
        public string? email;
    }
}
