namespace Client;

/// <summary>Which agent an actor gets, and which tree that runs.</summary>
public static class AIFactory
{
    private static readonly Dictionary<string, AITree> Trees = new()
    {
        ["MeleeAIState"] = MeleeAIAgent.Tree,
        ["RTMeleeAIState"] = MeleeAIAgent.FieldTree,
        ["RangedAIState"] = RangedAIAgent.Tree,
        ["RTRangedAIState"] = RangedAIAgent.FieldTree,
        ["PositionAIState"] = PositionAIAgent.Tree,
        ["BossAIState"] = BossAIAgent.Tree,
        ["ImpAIState"] = ImpAIAgent.Tree,
        ["TrapAIState"] = TrapAIAgent.Tree,
        ["WarFlagAIState"] = WarFlagAIAgent.Tree,
        ["CardAIState"] = CardAIAgent.Tree,
        ["EscortAIState"] = EscortAIAgent.Tree,
        ["PetAIState"] = PetAIAgent.Tree,
        ["NPCAIState"] = NPCAIAgent.Tree,
        ["PlayerFubenAIState"] = PlayerFubenAIAgent.Tree,
        ["RTPlayerAIState"] = RTPlayerAIAgent.Tree,
        ["VNPVPPlayerAIState"] = VNPVPPlayerAIAgent.Tree,
        ["SJingZhouRobotAIState"] = SJingZhouRobotAIAgent.Tree,
        ["BreakImageAIState"] = BreakImageAIAgent.Tree,
        ["RobotSingleRideMatchAIState"] = RobotSingleRideMatchAIAgent.Tree,
    };

    public static AITree? FindTree(string name) => Trees.GetValueOrDefault(name);

    /// <summary>None for what the server drives, and for what only stands there.</summary>
    public static BaseActorAIAgent? CreateMonsterAIAgent(SceneActor actor, int aiId, out AIAgentType aiType, out string aiAgentname, out int updateRate)
    {
        var attributes = actor.attributeComponent;
        var roams = actor.GetActorComponent<ActorRTMonsterComponent>() is { m_IsSinglePlot: false };
        (BaseActorAIAgent? Agent, AIAgentType Kind, string Tree, int Rate) choice = (actor.IsAuthorizedActor ? aiId : 0) switch
        {
            1 or 19 when roams => (new MeleeAIAgent(), AIAgentType.RTMeleeAIAgent, "RTMeleeAIState", 10),
            1 or 19 => (new MeleeAIAgent(), AIAgentType.MeleeAIAgent, "MeleeAIState", 10),
            2 or 12 when roams => (new RangedAIAgent(), AIAgentType.RTRangedAIAgent, "RTRangedAIState", 10),
            2 or 12 => (new RangedAIAgent(), AIAgentType.RangedAIAgent, "RangedAIState", 10),
            3 => (new BossAIAgent(), AIAgentType.BossAIAgent, "BossAIState", 3),
            5 => (new CardAIAgent(), AIAgentType.CardAIAgent, "CardAIState", 3),
            7 => (new TrapAIAgent(), AIAgentType.CTrapAiAgent, "TrapAIState", 10),
            15 when attributes.sceneTableData?.m_sceneNPC?.moveType > 0 => (new NPCAIAgent(), AIAgentType.NPCPatrolAIAgent, "NPCAIState", 3),
            22 when attributes.m_PetData is { } pet && (pet.m_carriaerRid == CAccMgr.Instance.RID || !attributes.isSupportNetWork)
                => (new PetAIAgent(), AIAgentType.PetAIAgent, "PetAIState", 3),
            23 => (new PositionAIAgent(), AIAgentType.PositionAIAgent, "PositionAIState", 10),
            24 => (new EscortAIAgent(), AIAgentType.EscortAIAgent, "EscortAIState", 3),
            25 => (new WarFlagAIAgent(), AIAgentType.WarFlagAIAgent, "WarFlagAIState", 10),
            27 => (new ImpAIAgent(), AIAgentType.ImpAIAgent, "ImpAIState", 10),
            4 => (null, AIAgentType.HiddenAIAgent, "", 1),
            6 => (null, AIAgentType.WoodTargetAIAgent, "", 1),
            8 => (null, AIAgentType.StoneThrowerAIAgent, "", 1),
            10 => (null, AIAgentType.SealTombStoneAIAgent, "", 1),
            14 => (null, AIAgentType.SaboteureAIAgent, "", 1),
            _ => (null, AIAgentType.None, "", 1),
        };
        (_, aiType, aiAgentname, updateRate) = choice;
        return choice.Agent;
    }

    public static BaseActorAIAgent? CreateHeroAIAgent(enPworldMapType mapType, out AIAgentType aiType, out string aiAgentname, bool isHero)
    {
        const string InLevels = "PlayerFubenAIState";
        (BaseActorAIAgent? Agent, AIAgentType Kind, string Tree) choice = mapType switch
        {
            enPworldMapType.enPworldMapType_MainCity or enPworldMapType.enPworldMapType_GuildLord or enPworldMapType.enPworldMapType_Mine
                => (new RTPlayerAIAgent(), AIAgentType.RTPlayerAIAgent, "RTPlayerAIState"),
            enPworldMapType.enPworldMapType_OnlienFuben => (new PlayerFubenAIAgent(), AIAgentType.PlayerOnlineFubenAIAgent, InLevels),
            enPworldMapType.enPworldMapType_Jingzhou or enPworldMapType.enPworldMapType_GuildCityBattle or enPworldMapType.enPworldMapType_AcrossBoss
                when !WrapSys.NeedVnPvPActor() => (new PlayerFubenAIAgent(), AIAgentType.PlayerOnlineFubenAIAgent, InLevels),
            enPworldMapType.enPworldMapType_SingleJingZhou when !isHero
                => (new SJingZhouRobotAIAgent(), AIAgentType.SJingZhouRobotAIAgent, "SJingZhouRobotAIState"),
            enPworldMapType.enPworldMapType_SingleFuben or enPworldMapType.enPworldMapType_SinglePlot or enPworldMapType.enPworldMapType_SingleArena
                or enPworldMapType.enPworldMapType_SingleClimbeTower or enPworldMapType.enPworldMapType_GuoGuanZhanJiang
                or enPworldMapType.enPworldMapType_Mystery or enPworldMapType.enPworldMapType_SingleJingZhou
                => (new PlayerFubenAIAgent(), AIAgentType.PlayerSingleFubenAIAgent, InLevels),
            enPworldMapType.enPworldMapType_SingleHorseRace
                => (new RobotSingleRideMatchAIAgent(), AIAgentType.RobotRideMatchAIAgent, "RobotSingleRideMatchAIState"),
            _ when WrapSys.NeedVnPvPActor() => (new VNPVPPlayerAIAgent(), AIAgentType.VNPVPPlayerAI, "VNPVPPlayerAIState"),
            _ => (null, AIAgentType.None, ""),
        };
        (_, aiType, aiAgentname) = choice;
        return choice.Agent;
    }
}
