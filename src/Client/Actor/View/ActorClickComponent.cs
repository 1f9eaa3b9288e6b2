/*
 * Turns a click on an actor into what fits its kind. The component does no work per frame: it
 * listens for ActorClickEvent between Initialize and UnInitialize, and HandleClick picks one of
 * the private click methods by looking at the owner. The ButtonMessage on the model is put there
 * when the model arrives and removed when it goes, so it lives as long as the model is the actor's
 * and not as long as the component.
 */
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
        // An actor without a model gets no button, and a ButtonMessage that the model already has
        // is used again.
        if (actor.gameObject is { } model)
        {
            m_buttonMessage = model.GetOrAdd<ButtonMessage>();
            m_buttonMessage.ScalesWhenPressed = false;
        }
    }

    public override void OnActorUnInst(BaseSceneActor actor)
    {
        // At once: another actor may get this model in the same frame, and must not find this one.
        m_buttonMessage?.DestroyNow();
        // Forgotten as well, so that a second call finds nothing to destroy.
        m_buttonMessage = null;
    }

    /// <summary>
    /// True on the maps where ClickPlayer ignores clicks on other players.
    /// </summary>
    public static bool CheckNeedShieldByMapType() => MapMgr.Instance.CurrentMapType is enPworldMapType.enPworldMapType_WeaponKingWaiting
        or enPworldMapType.enPworldMapType_WeaponKingTangle or enPworldMapType.enPworldMapType_WeaponKingArena or enPworldMapType.enPworldMapType_PVP
        or enPworldMapType.enPworldMapType_GuildCityBattle;

    private void HandleClick(ActorClickEvent evt)
    {
        if (GameRoot.m_screenShotMode)
        {
            // In the photo mode a click leads back to the main screen.
            return;
        }
        // The order matters: an image is taken as such whatever its class. The hero himself
        // matches neither player case and ends in ClickTownsman, which drops him unless his table
        // data names a clickable NPC. A monster with the boss component gets no reaction, while
        // other monsters are treated like townspeople.
        switch (GetOwner())
        {
            case { ImageFlag: true }:
                ClickImage(GetOwner());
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

    /// <summary>The hero goes to his double, and is asked there whether he challenges it.</summary>
    private static void ClickImage(SceneActor image)
    {
        const int ChallengeText = 6220032;
        // Challenge moves the image to the red camp, so once the fight is accepted, further clicks
        // end here.
        if (image.attributeComponent.camp != CampType.GreenCamp || image.ActiveState is not IdleState)
        {
            return;
        }
        if (ActorManager.Instance.GetHeroActor() is { } hero)
        {
            image.viewComponent.LookAt(hero.viewComponent.position);
        }
        // A missing row does not stop the walk; the hero still goes there, but the callback then
        // opens no dialog.
        var row = TableLoader.Instance.Find<ResBreakStateImage>(LimitBreakSys.Instance.ImageResid);
        BaseUI.AddNavTarget(image.name);
        EventSys.Instance.AddEvent(Event.ActorNavEvent, image, (Action<bool>)(hasArrived =>
        {
            // Runs when the walk is over. If the hero did not arrive, nothing is shown; Challenge
            // waits until the dialog calls it.
            if (hasArrived && row != null && image.attributeComponent.scenePlayerData is { } looks)
            {
                DialogData card = new(
                    image.name, row.talk, looks.m_weapon, looks.m_avatar, TextData.GetText(ChallengeText), row.recommendScore, () => Challenge(image, row));
                TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.dialog_ui_window, true, parameters: card);
            }
        }));
    }

    private static void Challenge(SceneActor image, ResBreakStateImage row)
    {
        if (row.specialMaterial != 0)
        {
            image.viewComponent.ApplyRimColor(row.specialMaterial);
        }
        // Changed before the AI is switched on. Camps decide who can be hurt:
        // ActorEffectController, for one, ignores touches between actors of the same camp.
        image.attributeComponent.camp = CampType.RedCamp;
        PVPSys.Instance.CheckShowPlayerHP(image);
        image.SendActorComponentEvent(new ActorAIEvent(true));
        image.SendActorComponentEvent(new RemoveFxEvent("fx_liumangxing"));
        if (image.GetActorComponent<ActorBubbleComponent>() is { } bubbles)
        {
            bubbles.bubbleAllTime = true;
            bubbles.ShowBubble(image, new(row.startbubble));
        }
        // The hero fights by AI too, but only if he has the component for it.
        if (ActorManager.Instance.GetHeroActor() is { } hero && hero.GetActorComponent<ActorAIComponent>() != null)
        {
            hero.SendActorComponentEvent(new ActorAIEvent(true));
        }
    }

    /// <summary>Shows who it is; where duels are held, asks for one.</summary>
    private static void ClickPlayer(PlayerActor player)
    {
        const int InTeamText = 100112, InviteText = 100111, DuelFunction = 1005, InScene = 2;
        if (CheckNeedShieldByMapType() || BaseUI.GetMainCamera() is not { } camera || WeaponKingSys.Instance.IsInWeaponKingCampaign)
        {
            return;
        }
        // Both the rival and the hero must stand in the duel area, the function must be open, and
        // InShareMount must say no. If one of these fails, as when the rival stands just outside,
        // the click shows his details instead. A missing OpenFunctionAdvanceSys counts as not
        // open.
        var isDuel = player.attributeComponent.InQiecuoArea && OpenFunctionAdvanceSys.Instance?.CheckConditionFitById(DuelFunction) == true
            && !MountSys.Instance.InShareMount(true) && GameActorManager.ThisInstance.GetHeroActor() is PlayerActor { attributeComponent.InQiecuoArea: true };
        if (!isDuel)
        {
            var role = Describe(player);
            CChatSys.Instance.setCurSelectRoleInfoFromOther(role);
            // The window opens at the player's place on the screen; the depth that the projection
            // yields is dropped.
            HandleWatchPeopleWindow.Open(new(role, camera.WorldToScreen(player.viewComponent.position) with { Z = 0 }, InScene));
        }
        else if (TeamSys.Instance?.m_IsTeamState == true)
        {
            BaseUI.ShowTips(InTeamText);
        }
        else
        {
            // He may have gone by the answer, and his actor be somebody else.
            var rival = player.m_SerialID;
            HandleErrorWindow.Ask(TextData.GetText(InviteText, player.name), () => QiecuoSys.Instance?.SendQiecuoInviteTo(rival));
        }
    }

    /// <summary>
    /// Built from what the actor carries, without asking the server. Where scenePlayerData is
    /// missing, the avatar becomes 0 and the guild -1.
    /// </summary>
    private static CRoleInfo Describe(PlayerActor player)
    {
        var attributes = player.attributeComponent;
        return new()
        {
            m_roleId = player.m_SerialID,
            m_roleName = player.name,
            m_roleLevel = attributes.level,
            m_roleIco = attributes.scenePlayerData?.m_avatar ?? 0,
            m_watchType = 3,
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
        // The pattern fails on missing table data, a missing NPC entry or a clickState of 0, and
        // the click then does nothing.
        if (townsman.attributeComponent.sceneTableData is not { m_sceneNPC: { clickState: not 0 } npc } described)
        {
            return;
        }
        townsman.SendActorComponentEvent(new NPCSelectedEvent(true));
        // A monster row whose name begins with the stranger text makes the target carry the
        // actor's own name; otherwise the name from the NPC table is used. A missing row counts as
        // no stranger.
        var isStranger = TableLoader.Instance.Find<ResMonster>(described.monsterId)?.name.StartsWith(TextData.GetText(StrangerText),
            StringComparison.Ordinal) == true;
        BaseUI.AddNavTarget(isStranger ? townsman.name : npc.name);
        TaskSys.Instance.GotoTaskNpc(described.Id, -1, null);
    }
}
