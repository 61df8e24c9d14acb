using System.Text;

namespace com.vantorstudios.foundation;

public static partial class Log
{
    /// <summary>Receives the named values that an object reports about its state.</summary>
    public interface IVisitor
    {
        void Log(string key, string? value);
        void Log(string key, double value);
        void Log(string key, long value);
        void Log(string key, bool value);
        void Log(string key, object? value);
    }

    /// <summary>Collects reported values as text, one to a line.</summary>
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
