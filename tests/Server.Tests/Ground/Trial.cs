/*
 * Stands in a test server as an extra feature whose behaviour each test sets from outside. Start
 * adds it through the options and Of fetches the running instance, on which a test then sets the
 * delegates or IsBroken. What the hooks see is stored as lines in Notes on the owner, so a test
 * can read back what ran and when.
 */
namespace Server.Tests;

/// <summary>A feature that does what its test says.</summary>
internal sealed class Trial(World world) : Feature
{
    public const CS_CMD Command = (CS_CMD)999001;

    [Stored("trial-notes")]
    public sealed class Notes
    {
        public readonly List<string> Lines = [];
    }

    [Stored("trial-reminder")]
    public sealed record Reminder(string Text);

    public Func<Role, Answer> OnRequest { get; set; } = _ => Answer.Done;

    public Action<Room> OnStep { get; set; } = _ => { };

    public Func<bool> GoesOn { get; set; } = () => false;

    /// <summary>Its hooks fail.</summary>
    public bool IsBroken { get; set; }

    public override int Order => -1000;

    public static TestServer Start(bool isOnDisk = false) => new(isOnDisk, options => options with { MoreFeatures = [typeof(Trial)] });

    public static Trial Of(TestServer server) => server.Server.Run(world => world.Get<Trial>());

    public override void Enter(Role role) => Assert.False(IsBroken);

    public override void Leave(Role role) => Assert.False(IsBroken);

    public override bool Awaits(Role role) => GoesOn();

    public override void NewDay(Zone zone) => Note(zone, "day");

    public override void NewWeek(Zone zone) => Note(zone, "week");

    public override void NewDay(Role role) => Note(role, "day");

    public override void NewWeek(Role role) => Note(role, "week");

    public override void Step(Room room) => OnStep(room);

    /// <summary>
    /// Counts exact matches only: two lines "strong" add 1000. Lines written by Note end in a time
    /// and do not match, so a test has to add "strong" itself.
    /// </summary>
    public override void Sum(Role role, Attributes sum) => sum.Raise(Stat.atk, 500 * role.Get<Notes>().Lines.Count(line => line == "strong"));

    [Answers(Command)]
    private Answer Do(Role role) => OnRequest(role);

    [Answers(CS_CMD.CS_LOGIC_CMD_LUA_INFO_NEW)]
    private Answer DoForScripts(Role role) => OnRequest(role);

    [AddsTo(CS_CMD.CS_LOGIC_CMD_INFO_NEW)]
    private void Tell(Role role, SCPackageBody answer)
    {
        if (IsBroken)
        {
            // Note adds its line before it asserts, so this leaves a change behind and then
            // throws.
            Note(role, "half done");
        }
    }

    [Due]
    private void Remind(Owner owner, Reminder reminder)
    {
        Note(owner, reminder.Text);
        Assert.NotEqual("fail", reminder.Text);
        if (reminder.Text == "first")
        {
            // The heir's text is neither "first" nor "fail", so the chain ends with it.
            owner.Appoint(world.Now + 60, new Reminder("its heir"), key: 99);
        }
    }

    private void Note(Owner owner, string text)
    {
        owner.Get<Notes>().Lines.Add($"{text} {world.Calendar.Local:ddd HH:mm}");
        Assert.False(IsBroken);
    }
}
