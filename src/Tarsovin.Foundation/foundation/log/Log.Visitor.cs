using System.Text;

namespace com.vantorstudios.foundation;

public static partial class Log
{
    /// <summary>Receives the names and values that describe an object's state.</summary>
    public interface IVisitor
    {
        void Log(string key, string? value);
        void Log(string key, double value);
        void Log(string key, long value);
        void Log(string key, bool value);
        void Log(string key, object? value);
    }

    /// <summary>Collects the names and values as text, with one pair per line.</summary>
    public class StringLogAccepter : IVisitor
    {
        readonly StringBuilder lines = new();

        public void Log(string key, string? value) => lines.Append($"{key}: {value ?? "null"}\n");

        public void Log(string key, double value) => lines.Append($"{key}: {value:F3}\n");

        public void Log(string key, long value) => lines.Append($"{key}: {value:N0}\n");

        public void Log(string key, bool value) => Log(key, value ? "true" : "false");

        public void Log(string key, object? value) => Log(key, value?.ToString());

        public override string ToString() => lines.ToString();
    }
}
