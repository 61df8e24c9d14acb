using System.Collections;

namespace vantor.game;

/// <summary>An ordered list of tokens with queries by type.</summary>
public abstract class AbstractTokenSystem : IEnumerable<Token>
{
    public readonly List<Token> tokens = [];

    public int Count => tokens.Count;

    public Token this[int index] => tokens[index];

    public void Add(Token token) => tokens.Add(token);

    public bool Remove(Token token) => tokens.Remove(token);

    public void RemoveAt(int index) => tokens.RemoveAt(index);

    public List<Token> GetTokens(Func<Token, bool> predicate) => GetTokens<Token>(predicate);

    public List<Token> GetTokens<T1, T2>() => GetTokens<Token>(token => token is T1 or T2);

    public List<T> GetTokens<T>(Func<T, bool>? predicate = null)
        where T : Token
    {
        List<T> matches = [];
        foreach (var token in tokens)
            if (token is T candidate && (predicate == null || predicate(candidate)))
                matches.Add(candidate);
        return matches;
    }

    public Token? GetToken(Func<Token, bool> predicate) => GetToken<Token>(predicate);

    /// <summary>A random matching token, all equally likely. Draws one random number for each match.</summary>
    public T? GetToken<T>(Func<T, bool>? predicate = null)
        where T : Token
    {
        T? choice = null;
        int matches = 0;
        foreach (var token in tokens)
        {
            if (token is not T candidate || (predicate != null && !predicate(candidate)))
                continue;
            if (Rand.Default.Chance(1f / ++matches) || matches == 1)
                choice = candidate;
        }
        return choice;
    }

    public bool HasToken<T>(Func<T, bool>? predicate = null)
        where T : Token
    {
        foreach (var token in tokens)
            if (token is T candidate && (predicate == null || predicate(candidate)))
                return true;
        return false;
    }

    public List<Token>.Enumerator GetEnumerator() => tokens.GetEnumerator();

    IEnumerator<Token> IEnumerable<Token>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>
    /// Returns the point or, if it is outside the zone or too close to its border, the nearest one that is not.
    /// </summary>
    protected static Vector2 KeepClearOfBorder(ZoneController zone, Vector2 point) =>
        zone.shrunk.Contains(point) ? point : zone.shrunk.NearestPointOnBorder(point);
}
