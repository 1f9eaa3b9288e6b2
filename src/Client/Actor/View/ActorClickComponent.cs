namespace Client;

/// <summary>What a click on the actor does: townspeople are walked up to, other players are challenged.</summary>
public sealed class ActorClickComponent : SceneActorComponent
{
    private ButtonMessage? m_buttonMessage;

    public override UpdateType m_UpdateType => UpdateType.NoUpdate;

    public override void Initialize() => GetOwner().RegisterComponentEvent<ActorClickEvent>(HandleClick);

    public override void UnInitialize() => GetOwner().UnRegisterComponentEvent<ActorClickEvent>(HandleClick);

    public override void OnActorInst(BaseSceneActor actor)
    {
        if (actor.gameObject is { } model)
        {
            m_buttonMessage = model.GetOrAdd<ButtonMessage>();
            m_buttonMessage.ScalesWhenPressed = false;
        }
    }

    public override void OnActorUnInst(BaseSceneActor actor)
    {
        m_buttonMessage?.Destroy();
        m_buttonMessage = null;
    }

    public static bool CheckNeedShieldByMapType() => MapMgr.Instance.CurrentMapType is enPworldMapType.enPworldMapType_WeaponKingWaiting
        or enPworldMapType.enPworldMapType_WeaponKingTangle or enPworldMapType.enPworldMapType_WeaponKingArena or enPworldMapType.enPworldMapType_PVP;

    private void HandleClick(ActorClickEvent evt)
    {
        switch (GetOwner())
        {
            case { ImageFlag: true }:
                LimitBreakSys.Instance.ApproachImage(GetOwner());
                break;
            case PlayerActor { m_IsHero: false } player:
                ClickPlayer(player);
                break;
            case NPCActor { pointType: PointType.PT_Monster } monster when monster.GetActorComponent<ActorFengYaoBossComponent>() != null:
                break;
            case var townsman:
                ClickTownsman(townsman);
                break;
        }
    }

    /// <summary>Shows who it is; where duels are held, asks for one.</summary>
    private static void ClickPlayer(PlayerActor player)
    {
        const int InTeamText = 100112, InviteText = 100111, DuelFunction = 1005;
        if (CheckNeedShieldByMapType() || BaseUI.GetMainCamera() == null)
        {
            return;
        }
        var isDuel = player.attributeComponent.InQiecuoArea && OpenFunctionAdvanceSys.Instance?.CheckConditionFitById(DuelFunction) == true
            && GameActorManager.ThisInstance.GetHeroActor() is PlayerActor { attributeComponent.InQiecuoArea: true };
        if (!isDuel)
        {
            HandleWatchPeopleWindow.Open(Describe(player));
        }
        else if (TeamSys.Instance?.m_IsTeamState == true)
        {
            BaseUI.ShowTips(InTeamText);
        }
        else
        {
            HandleErrorWindow.Ask(TextData.GetText(InviteText, player.name), () => QiecuoSys.Instance?.SendQiecuoInviteTo(player.m_SerialID));
        }
    }

    private static CRoleInfo Describe(PlayerActor player)
    {
        var attributes = player.attributeComponent;
        return new()
        {
            m_roleId = player.m_SerialID,
            m_roleName = player.name,
            m_roleLevel = attributes.level,
            m_roleIco = attributes.scenePlayerData?.m_avatar ?? 0,
            m_isOnline = true,
            m_touxianID = attributes.touxianId,
            m_guildId = attributes.scenePlayerData?.m_GuildID ?? -1,
            m_guildName = attributes.GetGuildName(),
            m_limitBreakLevel = attributes.limitBreakLv,
        };
    }

    private static void ClickTownsman(SceneActor townsman)
    {
        const int StrangerText = 8020566;
        if (townsman.attributeComponent.sceneTableData is not { m_sceneNPC: { clickState: not 0 } npc } described)
        {
            return;
        }
        townsman.SendActorComponentEvent(new NPCSelectedEvent(true));
        var isStranger = TableLoader.Instance.Find<ResMonster>(described.monsterId)?.name.StartsWith(TextData.GetText(StrangerText), StringComparison.Ordinal) == true;
        BaseUI.AddNavTarget(isStranger ? townsman.name : npc.name);
        TaskSys.Instance.GotoTaskNpc(described.Id, -1, null);
    }
}
