/*
 * Deals a guild member a set of chores for the day, made of the head task Chain and steps drawn
 * from the rows that belong to it. Deal runs when he enters, when the day turns and when he joins
 * a guild, but IsDealt lets it succeed once until NewDay clears it. OnHandedIn counts finished
 * steps in Done, and TakeGift pays against that count. Wishes for help live in Asked, where an
 * empty name means that nobody has helped yet. Whoever changes Asked must call ShowWishes
 * afterwards, or the mark that the guild sees goes stale.
 */
using Task = tarvo_resource.Task;

namespace Server;

/// <summary>A member's chores of the day, all open at once, with a gift half way and at the end. Others can bring what one of them asks for.</summary>
internal sealed class GuildTasks(World world) : Feature
{
    public const int Chain = 3020001;

    private const int AsksADay = 907104, HelpsADay = 907105, HelpPrice = 907110, HelpMedals = 907111, Contribution = 5;

    [Stored("guild-tasks")]
    private sealed class Day
    {
        /// <summary>
        /// Survives leaving the guild, so joining another on the same day deals nothing new.
        /// </summary>
        public bool IsDealt;
        /// <summary>
        /// Done counts his own steps handed in; Helped counts what he brought to others.
        /// </summary>
        public int Done, Helped;
        /// <summary>
        /// The finish_num of the gifts he has taken, so that none is paid twice.
        /// </summary>
        public List<int> Gifts = [];

        /// <summary>What he has asked help with, and who gave it; empty while nobody has.</summary>
        public SortedDictionary<int, string> Asked = [];
    }

    private Guilds Guilds => world.Get<Guilds>();

    /// <summary>Comes after the book of tasks is in order.</summary>
    public override int Order => 60;

    /// <summary>
    /// Stays true after somebody has helped, unlike Wants.
    /// </summary>
    public static bool HasAsked(Role role, int task) => role.Get<Day>().Asked.ContainsKey(task);

    /// <summary>
    /// A task he has not asked about yields null, which differs from the empty name, so it does not
    /// count as wanted.
    /// </summary>
    public static bool Wants(Role role, int task) => role.Get<Day>().Asked.GetValueOrDefault(task) == "";

    public override void Enter(Role role) => Deal(role);

    /// <summary>
    /// Order matters here. Withdraw must clear yesterday's chores before Deal puts in new ones, or
    /// it would take those away too, and Deal does nothing until IsDealt is false again.
    /// </summary>
    public override void NewDay(Role role)
    {
        var day = role.Get<Day>();
        Withdraw(role);
        day.IsDealt = false;
        day.Done = 0;
        day.Helped = 0;
        day.Gifts = [];
        Deal(role);
    }

    /// <summary>Puts up a wish for help, and tells the guild.</summary>
    public void Post(Role role, int task)
    {
        // The limits are checked in AskForHelp, not here; another caller has to see to them
        // itself. Posting the same task again reopens a wish that was already met.
        role.Get<Day>().Asked[task] = "";
        ShowWishes(role);
        Guilds.Push(Guilds.Require(role), CS_CMD.SC_LOGIC_CMD_GUILD_TASK_HELP_NOTIFY, new() { guildHelpNotify = new() { rid = (int)role.Id, tid = task } });
    }

    /// <summary>The goods go to the one who asked, who hands them in himself.</summary>
    public void Bring(Role helper, Role owner, Task row)
    {
        // The helper's name closes the wish, so Wants turns a second helper away.
        owner.Get<Day>().Asked[row.ID] = helper.Name;
        ShowWishes(owner);
        // The goods are of use to him while the task is still in his book; otherwise the wish is
        // closed and nothing is handed over.
        if (owner.Get<TaskBook>().Open.ContainsKey(row.ID))
        {
            owner.Give(row.param_1, row.completeTimes);
        }
    }

    /// <summary>
    /// Compares the member's mark with whether any wish is still open, and flips and pushes it when
    /// they differ. A second wish beside an open one therefore sends nothing. Without a guild there
    /// is no mark to change.
    /// </summary>
    private void ShowWishes(Role role)
    {
        if (Guilds.Of(role) is { } guild && guild.Find(role.Id) is { } member && member.WantsHelp != role.Get<Day>().Asked.ContainsValue(""))
        {
            member.WantsHelp = !member.WantsHelp;
            Guilds.Push(guild, role.Id, GuildAttribute.WantsHelp, member.WantsHelp ? 1 : 0);
        }
    }

    /// <summary>Once a day, however often he changes his guild.</summary>
    private void Deal(Role role)
    {
        // These cases leave IsDealt false, so a later entry or joining can still deal the chores
        // of this day.
        if (Guilds.IdOf(role) == 0 || role.Get<Day>().IsDealt || !role.IsOnline || role.IsResident || world.Tables.Find<Task>(Chain) is not { } head)
        {
            return;
        }
        // FindAll returns a new array, so the shuffle below does not disturb the table.
        var steps = Array.FindAll(world.Tables.All<Task>(), row => row.hastask == Chain);
        // By hero and day, so that signing in uses up none of the world's dice.
        new Random(((int)role.Id * 397) ^ world.Calendar.Today).Shuffle(steps);
        role.Get<Day>().IsDealt = true;
        // After the shuffle the first step of each param_1 is kept. If param_1 runs 7, 7, 9, 4 and
        // completeTimes is 3, he gets the steps with 7, 9 and 4. Should there be fewer different
        // ones, he gets fewer steps.
        Array.ForEach([head, .. steps.DistinctBy(row => row.param_1).Take(head.completeTimes)], row => world.Get<Tasks>().Begin(role, row));
    }

    /// <summary>
    /// Leaves Done, Helped, Gifts and IsDealt as they are: leaving a guild takes the chores away
    /// but does not start the day afresh.
    /// </summary>
    private void Withdraw(Role role)
    {
        var open = role.Get<TaskBook>().Open;
        // ToList finishes the walk over the keys before the first removal changes the book.
        open.Keys.Where(id => id == Chain || world.Tables.Find<Task>(id)?.hastask == Chain).ToList().ForEach(id => open.Remove(id));
        role.Get<Day>().Asked.Clear();
        ShowWishes(role);
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_TASK_INFO)]
    private Answer Tell(Role role)
    {
        var told = new SCGuildTaskInfoRsp { help_times = role.Get<Day>().Asked.Count };
        told.get_reward.AddRange(role.Get<Day>().Gifts);
        return new SCPackageBody { guildTaskInfoRsp = told };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_TASK_ASK_HELP)]
    private Answer AskForHelp(Role role, CSGuildTaskAskHelpReq wish)
    {
        Refuse.Unless(world.Tables.Find<Task>(wish.tid) is { hastask: Chain, completeType: Completion.Supply }, CS_ERRNO.ERRNO_TASK_NO_TASK);
        Refuse.Unless(role.Get<TaskBook>().Open.GetValueOrDefault(wish.tid) is { IsDone: false }, CS_ERRNO.ERRNO_TASK_ALREADY_FINISH);
        // Wishes that were met stay in Asked and count towards the day's limit, and a task can be
        // asked for once.
        Refuse.If(role.Get<Day>().Asked.ContainsKey(wish.tid) || role.Get<Day>().Asked.Count >= world.Constant(AsksADay), CS_ERRNO.ERRNO_TIMES_LESS);
        Post(role, wish.tid);
        world.Tell(new GuildHelpWanted(role, wish.tid));
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_HELP_TASK_LIST)]
    private Answer ListWishes(Role role, CSGuildHelpTaskListReq wish)
    {
        var list = new SCGuildHelpTaskListRsp { help_finish_times = role.Get<Day>().Helped };
        // For somebody outside the guild the list stays empty, but the hero still learns how often
        // he has helped.
        if (Guilds.Require(role).Find(wish.rid) != null)
        {
            list.tasks.AddRange(world.Find(wish.rid)!.Get<Day>().Asked.Select(asked => new GuildHelpTaskInfo { tid = asked.Key, rname = asked.Value }));
        }
        return new SCPackageBody { guildHelpTaskListRsp = list };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_HELP_FINISH)]
    private Answer Help(Role role, CSGuildHelpFinishReq wish)
    {
        var guild = Guilds.Require(role);
        var owner = world.Find(guild.Find(wish.task_owner_rid).OrRefuse(CS_ERRNO.ERROR_GUILD_NOT_MEMBER).Id)!;
        Refuse.Unless(owner != role && Wants(owner, wish.tid), CS_ERRNO.ERRNO_GUILD_TASK_ALREADY_FINISH);
        // Compares the count before this help: with a limit of 5, the counts 0 to 4 pass and 5 is
        // refused.
        Refuse.If(role.Get<Day>().Helped++ >= world.Constant(HelpsADay), CS_ERRNO.ERRNO_TIMES_LESS);
        var row = world.Tables.Find<Task>(wish.tid).OrRefuse();
        // The helper pays either a fixed price in diamonds or the goods themselves. Bring gives
        // the owner the goods in both cases.
        role.Take([wish.use_diamond ? new(Items.BoundDiamonds, (long)world.Constant(HelpPrice)) : new(row.param_1, row.completeTimes)]);
        role.Give(GuildGrounds.Medals, (long)world.Constant(HelpMedals));
        Bring(role, owner, row);
        // Credits the helper alone. The guild grows in OnHandedIn, once the owner hands the step
        // in.
        Guilds.Credit(role, guild, Contribution);
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_TASK_GET_REWARD)]
    private Answer TakeGift(Role role, CSGuildTaskGetRewardReq wish)
    {
        var (day, head) = (role.Get<Day>(), world.Tables.Find<Task>(Chain).OrRefuse());
        var kind = TaskRewards.KindOf(head.reward[0].numFix);
        // The number of finished steps is part of the key, so a gift exists just for those numbers
        // that have a row, and any other is refused.
        var factors = world.Tables.Find<ResTaskItem>(new TaskItemID { type = kind, quality = wish.finish_num }).OrRefuse(CS_ERRNO.ERRNO_TASK_NO_TASK);
        Refuse.If(day.Done < wish.finish_num, CS_ERRNO.ERRNO_TASK_NO_FINISH);
        Refuse.If(day.Gifts.Contains(wish.finish_num), CS_ERRNO.ERRNO_TASK_REWARD_ALREADY_PICK);
        day.Gifts.Add(wish.finish_num);
        // The amounts follow his level at the moment he takes the gift, not when the chores were
        // dealt.
        var amounts = world.Tables.Find<ResLevelReward>(new ResLevelRewardID { type = kind, level = role.Level }).OrRefuse();
        role.Give([.. factors.RewardsOf(amounts)]);
        // The head task stays in the book until the steps are done and the gifts taken equal the
        // rows of this kind.
        if (day.Done >= head.completeTimes && day.Gifts.Count == world.Tables.All<ResTaskItem>().Count(row => row.ID.type == kind))
        {
            role.Get<TaskBook>().Open.Remove(Chain);
        }
        return Tell(role);
    }

    [Hears]
    private void OnHandedIn(TaskHandedIn deed)
    {
        if (deed.Task.hastask != Chain || Guilds.Of(deed.Role) is not { } guild)
        {
            return;
        }
        deed.Role.Get<Day>().Done++;
        // He has met his own wish. Entering his own name closes it, so that nobody pays for a step
        // that is already handed in.
        if (Wants(deed.Role, deed.Task.ID))
        {
            deed.Role.Get<Day>().Asked[deed.Task.ID] = deed.Role.Name;
            ShowWishes(deed.Role);
        }
        Guilds.Grow(deed.Role.Zone, guild, Contribution);
        Guilds.Credit(deed.Role, guild, Contribution);
        world.Tell(new GuildTaskDone(deed.Role, deed.Task.ID));
    }

    [Hears]
    private void OnJoined(GuildJoined deed) => Deal(deed.Role);

    [Hears]
    private void OnLeft(GuildLeft deed) => Withdraw(deed.Role);
}
