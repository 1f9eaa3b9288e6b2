namespace Server;

/// <summary>How far the tutorial has come, as the client writes it, and what its steps hand out: each once.</summary>
internal sealed class Tutorial(World world) : Feature
{
    /// <summary>The tutorial's text among those that the client keeps, and the one with which nothing is taught.</summary>
    private const int Progress = 2;
    private const string TaughtAll = "-1";

    [Stored("tutorial")]
    private sealed class Given
    {
        public HashSet<int> Steps = [];
    }

    public override void Stage(Role role, StagedHero hero) => ClientTexts.MarksOf(role)[Progress] = TaughtAll;

    [AddsTo(CS_CMD.CS_LOGIC_CMD_INFO_NEW)]
    private static void Tell(Role role, SCPackageBody answer) =>
        answer.clientstoreGetRsp = new() { value = ClientTexts.MarksOf(role).GetValueOrDefault(Progress, "") };

    [Answers(CS_CMD.CS_LOGIC_CMD_GUIDE_REWARD)]
    private Answer Give(Role role, CSGuideRewardReq request)
    {
        var lesson = world.Tables.Find<ResGuide>(new ResGuideID(request.id, request.module)).OrRefuse();
        Refuse.If(role.Level < lesson.minLevel || world.Tables.Find<ResGuideStep>(lesson.step)?.execute != $"{request.step}");
        var gifts = world.Tables.Find<ResGuideStepCondition>(request.step).OrRefuse().item;
        if (role.Get<Given>().Steps.Add(request.step))
        {
            role.Give(gifts.Select(gift => new Lot(gift.id, gift.num)));
        }
        return Answer.Done;
    }

    [Gm("tutorial", "begins the tutorial anew at the next sign-in; with \"off\" behind it, ends it")]
    private static void Begin(Role role, string how = "on") => ClientTexts.MarksOf(role)[Progress] = how == "off" ? TaughtAll : "";
}
