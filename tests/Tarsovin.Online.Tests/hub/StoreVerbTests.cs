namespace Tarsovin.Online.Tests;

public sealed class StoreVerbTests(LocalHubFixture fixture) : IClassFixture<LocalHubFixture>
{
    [Fact]
    public void Publishing_reports_why_no_hub_can_be_reached()
    {
        string address = fixture.Hub.Address;
        Assert.Contains("Nothing answers", Register("127.0.0.1:1"));
        Assert.Contains("not a Tarsovin hub", Register($"{address}/elsewhere"));
        Assert.Contains("No secure connection", Register($"https://{address}"));
    }

    static string Register(string hub)
    {
        var (usual, said) = (Console.Error, new StringWriter());
        Console.SetError(said);
        StoreVerbs.Register().Parse(["--email", "a@example.org", "--name", "Mira", "--hub", hub]).Invoke();
        Console.SetError(usual);
        return said.ToString();
    }
}
