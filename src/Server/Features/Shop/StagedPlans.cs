using Task = tarvo_resource.Task;

namespace Server;

/// <summary>
/// The road's plan and the contest's, in stages. Buying a stage begins its tasks; each pays when it is done, and the stage once more when
/// all are paid. The tasks are never handed in: the client reads from them how far the hero is.
/// </summary>
internal sealed class StagedPlans(World world) : Feature
{
    private const int Road = 1, RoadFrom = 1047, ContestFrom = 1048;

    [Stored("staged-plans")]
    private sealed class Savings
    {
        public List<Purchase> Stages = [];
    }

    private sealed class Purchase
    {
        public int Type, Stage;
        public HashSet<int> Picked = [];
        public bool HasGift;
    }

    public override void Stage(Role role, StagedHero hero)
    {
        if (hero == StagedHero.Veteran)
        {
            Begin(role, Road, 1);
        }
    }

    private static Purchase? PurchaseOf(Role role, int type, int stage) =>
        role.Get<Savings>().Stages.Find(bought => (bought.Type, bought.Stage) == (type, stage));

    private static bool IsDone(Role role, InvestList row) =>
        role.Get<TaskBook>().Open.GetValueOrDefault(row.taskid)?.IsDone ?? Tasks.HasHandedIn(role, row.taskid);

    private InvestList[] RowsOf(int type, int stage) => Array.FindAll(world.Tables.All<InvestList>(), row => (row.ID.type, row.ID.stage) == (type, stage));

    private void Begin(Role role, int type, int stage)
    {
        role.Get<Savings>().Stages.Add(new() { Type = type, Stage = stage });
        Array.ForEach(RowsOf(type, stage), row => world.Get<Tasks>().Begin(role, world.Tables.Find<Task>(row.taskid).OrRefuse()));
    }

    [AddsTo(CS_CMD.CS_LOGIC_CMD_INFO_NEW)]
    private void Tell(Role role, SCPackageBody answer) => (answer.pvxInvestInfo = new()).info.AddRange(
        from row in world.Tables.All<InvestList>()
        let bought = PurchaseOf(role, row.ID.type, row.ID.stage)
        select new PvxInvestInfo
        {
            type = row.ID.type,
            stage = row.ID.stage,
            id = row.ID.index,
            is_invest = bought != null,
            is_pick = bought?.Picked.Contains(row.ID.index) == true,
            is_pick_complete_reward = bought?.HasGift == true,
        });

    [Answers(CS_CMD.CS_LOGIC_CMD_PVX_INVEST_REQ)]
    private Answer Buy(Role role, CSPvxInvestReq request)
    {
        var (type, stage) = (request.type, request.stage);
        var first = RowsOf(type, stage).FirstOrDefault().OrRefuse(CS_ERRNO.ERRNO_MALL_INVEST_NOT_OPEN);
        Refuse.If(role.Level < world.Constant(type == Road ? RoadFrom : ContestFrom), CS_ERRNO.ERRNO_LEVEL_LESS);
        Refuse.If(PurchaseOf(role, type, stage) != null, CS_ERRNO.ERROR_PVX_INVEST_ALREADY_INVESTED);
        Refuse.Unless(Array.TrueForAll(RowsOf(type, stage - 1), row => IsDone(role, row)), CS_ERRNO.ERROR_PVX_INVEST_TASK_NOT_FINISH);
        role.Take(Items.Diamonds, first.cost);
        Begin(role, type, stage);
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_PVX_INVEST_REWARD_PICK)]
    private Answer Pick(Role role, CSPvxInvestRewardPick request)
    {
        var (bought, rows) = (PurchaseOf(role, request.type, request.stage).OrRefuse(CS_ERRNO.ERROR_PVX_INVEST_STAGE_NOT_INVEST),
            RowsOf(request.type, request.stage));
        if (request.is_pick_complete_reward)
        {
            Refuse.Unless(Array.TrueForAll(rows, row => bought.Picked.Contains(row.ID.index)), CS_ERRNO.ERROR_PVX_INVEST_REWARD_NOT_PICK);
            Refuse.If(bought.HasGift, CS_ERRNO.ERROR_PVX_INVEST_REWARD_IS_PICKED);
            bought.HasGift = true;
            role.Give(rows.FirstOrDefault().OrRefuse().gift, 1);
            return Answer.Done;
        }
        var goal = Array.Find(rows, row => row.ID.index == request.id).OrRefuse();
        Refuse.Unless(IsDone(role, goal), CS_ERRNO.ERROR_PVX_INVEST_TASK_NOT_FINISH);
        Refuse.Unless(bought.Picked.Add(request.id), CS_ERRNO.ERROR_PVX_INVEST_REWARD_IS_PICKED);
        role.Give(Lot.Of(goal.item));
        return Answer.Done;
    }
}
