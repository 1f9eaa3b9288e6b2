namespace Server;

/// <summary>A guild. It has exactly one member whose job is <see cref="Job.Leader"/>.</summary>
[Stored("guild")]
public sealed class Guild
{
    public int Id, Created, Level = 1, Experience, WeekExperience, MountLevel;
    public long Funds;
    public string Name = "", Notice = "", Declaration = "";

    /// <summary>Newcomers wait for an officer's yes.</summary>
    public bool Approves = true;

    public int LeastPower, LastCall;

    /// <summary>The luck that its members have thrown in the tower this week.</summary>
    public int TowerLevel = 1, Luck;

    public List<Member> Members = [];

    /// <summary>When each has applied.</summary>
    public Dictionary<long, int> Applicants = [];

    public Invitations Invitations = new();

    public SortedDictionary<int, int> Buildings = [];

    /// <summary>Who has earned experience for it today, by where.</summary>
    public Dictionary<int, List<long>> Earners = [];

    public Member Leader => Members.Find(member => member.Job == Job.Leader)!;

    public long Power => Members.Sum(member => (long)member.Power);

    public Member? Find(long role) => Members.Find(member => member.Id == role);

    public int LevelOf(int building) => Buildings.GetValueOrDefault(building, 1);

    /// <summary>What the others see of a member, kept here so that a list needs no role.</summary>
    public sealed class Member
    {
        public long Id;
        public string Name = "";
        public int Job, Contribution, Level, Power, Avatar, Patron, Rank, Realm, LastSeen;
        public bool Commands, WantsHelp;
    }
}
