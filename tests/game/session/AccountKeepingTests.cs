namespace Ostrevalde.Game.Tests.Session;

public class AccountKeepingTests : GameTest
{
    readonly Safe safe;

    public AccountKeepingTests() : this(new Safe()) { }

    AccountKeepingTests(Safe safe) : base(new Host { Credentials = safe, DataFolder = NewFolder() }) => this.safe = safe;

    /// <summary>Keeps secrets while there is room. Until the program ends, it remembers the others as well.</summary>
    sealed class Safe : ICredentials
    {
        public string? Secret { get; set; }
        public string? Kept { get; private set; }
        public bool HasRoom { get; set; } = true;
        public int Writings { get; private set; }

        /// <summary>What the settings knew when a secret came.</summary>
        public string? SettingsBefore { get; private set; }
        public string? Read(string name) => Secret;

        public bool Write(string name, string? secret)
        {
            Writings++;
            SettingsBefore = Engine.World.Current.Host.Settings.Read("user");
            Secret = secret;
            if (HasRoom) Kept = secret;
            return HasRoom;
        }
    }

    [Theory]
    [InlineData("ann\nsecret", "", "ann", "secret")]
    [InlineData("secret", """{"currentUser":{"login":"ann","name":"Ann"}}""", "ann", "secret")]
    [InlineData(null, """{"currentUser":{"login":"ann","password":"secret"}}""", "ann", "secret")]
    [InlineData("ben\nsecret", """{"currentUser":{"login":"ann","name":"Ann"}}""", "ben", "secret")]
    [InlineData(null, "", null, null)]
    public void The_credentials_lead_back_also_without_settings(string? secret, string settings, string? login,
        string? password)
    {
        safe.Secret = secret;
        World.Host.Settings.Write("user", settings);
        Assert.Equal((login, password), (UserManager.Instance.UserLogin, UserManager.Instance.currentUser?.password));
        if (login is not null) Assert.Equal($"{login}\n{password}", safe.Secret);
        Assert.DoesNotContain("secret", World.Host.Settings.Read("user"));
    }

    [Fact]
    public void A_password_leaves_the_settings_only_after_it_is_kept_elsewhere()
    {
        World.Host.Settings.Write("user", """{"currentUser":{"login":"ann","password":"secret"}}""");
        _ = UserManager.Instance;
        Assert.Contains("secret", safe.SettingsBefore);
    }

    [Fact]
    public void A_locked_keyring_is_left_alone_as_long_as_the_password_stays()
    {
        safe.Secret = "ann\nsecret";
        World.Host.Settings.Write("user", """{"currentUser":{"login":"ann","password":"secret"}}""");
        Assert.Equal("secret", UserManager.Instance.currentUser?.password);
        Assert.DoesNotContain("secret", World.Host.Settings.Read("user"));
        Assert.Equal(0, safe.Writings);
    }

    [Fact]
    public void A_way_back_that_found_no_room_is_written_as_soon_as_there_is_some()
    {
        var warnings = 0;
        World.Host.Settings.Write("user", """{"currentUser":{"login":"ann","password":"secret"}}""");
        safe.HasRoom = false;
        Follow(UserManager.AccountNotKeptEvent, () => warnings++);
        _ = UserManager.Instance;
        Assert.Equal((1, null), (warnings, safe.Kept));
        safe.HasRoom = true;
        StepUntil("it is kept", () => safe.Kept == "ann\nsecret", within: 60);
    }
}
