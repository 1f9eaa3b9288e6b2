/*
 * Runs a quiz from invitation to last answer. Invite stores it in the zone and writes its number
 * into both seats; Reply draws the questions or removes it; Choose collects two answers a
 * question, pays, and ends the quiz after the last. A quiz without questions is still an
 * invitation, and one with questions is running. Residents answer through the same Reply and
 * Choose as players, so the same checks hold for them.
 */
namespace Server;

/// <summary>The couple's quiz: five questions, once a day. Each is paid when both have answered, and better when they agree.</summary>
internal sealed class Quizzes(World world) : Feature
{
    private const int Activity = 38, Questions = 5, Accept = 1, InvitedSeconds = 35, RewardRows = 23, AgreedRatio = 981007, Chain = 400300;
    private const int TooLateText = 4032091, SignedOutText = 4032097;

    /// <summary>Kept under its number.</summary>
    [Stored("quiz")]
    private sealed class Quiz
    {
        /// <summary>The couple of the quiz: the one who asked, then the other.</summary>
        public List<long> Couple = [];

        /// <summary>
        /// In seconds, as it is compared with world.Now and InvitedSeconds.
        /// </summary>
        public int Invited;
        /// <summary>
        /// The sum of correct_num and wrong_num is the index of the present question, since exactly
        /// one of them grows when a question is closed.
        /// </summary>
        public MQAInfo Info = new();
    }

    [Stored("quiz-seat")]
    private sealed class Seat
    {
        /// <summary>
        /// The number is not cleared when a quiz ends, so it has to be looked up and may find
        /// nothing.
        /// </summary>
        public int Quiz;
    }

    /// <summary>
    /// Invitations that are still open go as well.
    /// </summary>
    public override void NewDay(Zone zone) => zone.All<Quiz>().ForEach(quiz => zone.Remove<Quiz>(quiz.Info.qa_sno));

    public override void NewDay(Role role) => world.Get<Tasks>().DropChain(role, Chain);

    private static Quiz? Running(Role role) => role.Zone.Find<Quiz>(role.Get<Seat>().Quiz) is { Info.questions.Count: > 0 } quiz ? quiz : null;

    /// <summary>
    /// Members whom the world doesn't find are left out, so the list may hold fewer than two.
    /// </summary>
    private List<Role> CoupleOf(Quiz quiz) => [.. quiz.Couple.Select(world.Find).OfType<Role>()];

    [AddsTo(CS_CMD.CS_LOGIC_CMD_INFO_NEW)]
    private static void Tell(Role role, SCPackageBody answer) => answer.MQAInfoRsp = Running(role) is { } quiz ? new() { info = quiz.Info } : null;

    /// <summary>
    /// Sends the other one of the couple 1 for yes or 2 for no; if the world doesn't find him,
    /// nothing is sent.
    /// </summary>
    private void TellSpouse(Quiz quiz, Role role, bool isOn) => world.Find(quiz.Couple.Find(id => id != role.Id))?.Push(
        CS_CMD.SC_LOGIC_CMD_MULTI_QA_FEEDBACK, new() { MQAFeedbackRsp = new() { type = isOn ? Accept : Accept + 1, rid = role.Id, name = role.Name } });

    private static void Notify(Role role, int text) => role.Push(CS_CMD.SC_LOGIC_CMD_NOTIFY_STRING, new() { notifyString = new() { text_id = text } });

    [Answers(CS_CMD.CS_LOGIC_CMD_MULTI_QA_GO_MARRY)]
    private Answer Invite(Role role)
    {
        // The deed serves as a question: whoever hears it fills in Spouse before Tell returns.
        SpouseAsked question = new(role);
        world.Tell(question);
        var spouse = role.Zone.FindRole(question.Spouse).OrRefuse(CS_ERRNO.ERRNO_MQA_GO_MATE);
        Refuse.Unless(spouse.IsOnline, CS_ERRNO.ERRNO_MQA_NOT_ONLINE);
        Refuse.Unless(Teams.Of(role) is { Members.Count: 2 } team && team.Members.Contains(spouse.Id), CS_ERRNO.ERRNO_MQA_GO_MATE);
        Refuse.If(Running(role) != null || Running(spouse) != null, CS_ERRNO.ERRNO_MQA_IN_QA);
        // One finished quiz of either of them today bars both.
        Refuse.If(Dailies.TimesOf(role, Activity) + Dailies.TimesOf(spouse, Activity) > 0, CS_ERRNO.ERRNO_ACTIVE_TIMES_LESS);
        // A running quiz was ruled out above, so this can only drop an unanswered invitation that
        // the role's seat still points to.
        role.Zone.Remove<Quiz>(role.Get<Seat>().Quiz);
        var number = role.Get<Seat>().Quiz = spouse.Get<Seat>().Quiz = role.Zone.NextId("quizzes");
        role.Zone.Put(number, new Quiz { Couple = [role.Id, spouse.Id], Invited = world.Now, Info = new() { qa_sno = number, member_num = 2 } });
        spouse.Push(CS_CMD.SC_LOGIC_CMD_MULTI_QA_GO, new() { MQAGoRsp = new() { rid = role.Id, name = role.Name, qa_sno = number } }, seconds: InvitedSeconds);
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_MULTI_QA_FEEDBACK)]
    private Answer Reply(Role role, CSMQAFeedbackReq request)
    {
        var quiz = role.Zone.Find<Quiz>(request.qa_sno).OrRefuse(CS_ERRNO.ERRNO_MQA_GO_MATE);
        // Only the one invited may reply, and only until the questions are drawn.
        Refuse.If(quiz.Couple[1] != role.Id || quiz.Info.questions.Count > 0, CS_ERRNO.ERRNO_MQA_IN_QA);
        // A late yes counts as a no: invited at 1000, one may accept up to and including 1035. The
        // one who was late is also told why.
        var (isOn, series) = (request.type == Accept && world.Now <= quiz.Invited + InvitedSeconds, new SCMQADoPushRsp());
        TellSpouse(quiz, role, isOn);
        if (!isOn)
        {
            if (request.type == Accept)
            {
                Notify(role, TooLateText);
            }
            role.Zone.Remove<Quiz>(request.qa_sno);
            return Answer.Done;
        }
        // Sorting by random numbers and taking the first gives a random choice without repeats,
        // and both get the same series in the same order.
        series.qa_id.AddRange(world.Tables.All<ResOnlineQuizz>().Select(row => row.ID).OrderBy(_ => world.Chance.Next()).Take(Questions));
        quiz.Info.questions.AddRange(series.qa_id.Select(id => new MQAQuestion { qa_id = id }));
        CoupleOf(quiz).ForEach(member => member.Push(CS_CMD.SC_LOGIC_CMD_MULTI_QA_DO_PUSH, new() { MQADoPushRsp = series }));
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_MULTI_QA_CHOOSE)]
    private Answer Choose(Role role, CSMQAChooseReq request)
    {
        var quiz = Running(role).OrRefuse();
        var (info, couple) = (quiz.Info, CoupleOf(quiz));
        // After two agreed questions and one that differed this is index 3, the fourth. It can't
        // run past the end, because the quiz is removed with its last question.
        var question = info.questions[info.correct_num + info.wrong_num];
        // Turns down an answer to another question, and a second one from the same role.
        Refuse.If(question.qa_id != request.qa_id || question.answers.Exists(given => given.rid == role.Id));
        // If the question has no row, the comparison with null is false, and the answer is
        // refused.
        Refuse.Unless(request.answer >= 0 && request.answer < world.Tables.Find<ResOnlineQuizz>(question.qa_id)?.answer.Count);
        question.answers.Add(new() { rid = role.Id, answer = request.answer, level = role.Level });
        world.Tell(new Achieved(role, Completion.CoupleQuiz));
        SCMQAChoosePushRsp news = new() { qa_id = question.qa_id, done = question.answers.Count };
        news.done_list.AddRange(question.answers);
        couple.ForEach(member => member.Push(CS_CMD.SC_LOGIC_CMD_MULTI_QA_CHOOSE_PUSH, new() { MQAChoosePushRsp = news }));
        // With only one answer so far, the question stays open for the other.
        if (question.answers is not [var first, var second])
        {
            if (couple.Exists(member => member.HasSignedOut))
            {
                Notify(role, SignedOutText);
            }
            return Answer.Done;
        }
        var agree = first.answer == second.answer;
        // The mean of the levels at the time of answering, rounded down: 40 and 45 give row 42.
        // Without such a row there is no prize.
        var prize = world.Tables.Find<ResLevelReward>(new ResLevelRewardID { type = RewardRows, level = (first.level + second.level) / 2 })?.item ?? [];
        // The cast drops fractions: at a ratio of 1.5, 5 items become 7.
        couple.ForEach(member => member.Give(prize.Select(item => new Lot(item.id, (int)((agree ? world.Constant(AgreedRatio) : 1) * item.num)))));
        (info.correct_num, info.wrong_num) = (info.correct_num + (agree ? 1 : 0), info.wrong_num + (agree ? 0 : 1));
        if (question == info.questions[^1])
        {
            role.Zone.Remove<Quiz>(info.qa_sno);
            // This count is what Invite looks at when it bars a second quiz on the same day.
            couple.ForEach(member => world.Get<Dailies>().Count(member, Activity));
        }
        return Answer.Done;
    }

    /// <summary>A client sends an answer only while it holds a step of this chain, and asks for it when the quiz begins.</summary>
    [Hears]
    private static void Grant(TaskWanted question) => question.IsGranted |= question.Task == Chain && Running(question.Role) != null;

    /// <summary>Nobody waits for an answer that won't come. A quiz that has begun goes on when both are there again.</summary>
    [Hears]
    private void OnSignedOut(SignedOut deed)
    {
        var role = deed.Role;
        // The spouse is told in two cases: in a running quiz, if he has answered the present
        // question and the one leaving has not; before it, if the one leaving is the invited one
        // and could still accept.
        if (role.Zone.Find<Quiz>(role.Get<Seat>().Quiz) is { } quiz
            && (quiz.Info is { questions.Count: > 0 } info
                ? info.questions[info.correct_num + info.wrong_num].answers is [var given] && given.rid != role.Id
                : quiz.Couple[1] == role.Id && world.Now <= quiz.Invited + InvitedSeconds))
        {
            Notify(world.Find(quiz.Couple.Find(id => id != role.Id))!, SignedOutText);
        }
    }

    [Hears]
    private void End(Divorced deed)
    {
        // The spouse's seat keeps the number, but it no longer finds a quiz.
        deed.Role.Zone.Remove<Quiz>(deed.Role.Get<Seat>().Quiz);
        world.Get<Tasks>().DropChain(deed.Role, Chain);
    }

    [ResidentHears(CS_CMD.SC_LOGIC_CMD_MULTI_QA_GO)]
    private void Agree(Role resident, SCPackageBody push) =>
        world.Get<Residents>().Soon(resident, () => Reply(resident, new() { qa_sno = push.MQAGoRsp.qa_sno, type = Accept }));

    /// <summary>A resident answers after the player, and mostly the same.</summary>
    [ResidentHears(CS_CMD.SC_LOGIC_CMD_MULTI_QA_CHOOSE_PUSH)]
    private void Follow(Role resident, SCPackageBody push)
    {
        // Just one answer, and not the resident's own. Without this check his own answer, which is
        // pushed to him too, would set him off again.
        if (push.MQAChoosePushRsp is { done_list: [var given], qa_id: var question } && given.rid != resident.Id)
        {
            // Two times in three he repeats the given answer, otherwise he picks 0, which may
            // happen to be the same.
            world.Get<Residents>().Soon(resident, () => Choose(resident, new() { qa_id = question, answer = world.Chance.Next(3) > 0 ? given.answer : 0 }));
        }
    }
}
