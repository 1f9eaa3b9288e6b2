using static tarvo.enPworldMapType;

namespace Client;

/// <summary>Who is the hero's enemy, and how that shows.</summary>
public sealed partial class PVPSys
{
    private const int Players = 0;

    public bool CheckIsEnemy(SceneActor? actor)
    {
        if (actor == null || actor.m_IsHero || MapMgr.Instance == null)
        {
            return false;
        }
        switch (MapType)
        {
            case enPworldMapType_SingleArena:
                return true;
            case enPworldMapType_WeaponKingWaiting or enPworldMapType_JingzhouWaiting or enPworldMapType_DongkuWaiting:
            case enPworldMapType_HorseRace or enPworldMapType_SingleHorseRace:
            case enPworldMapType_AcrossBoss when Version.Instance.CheckIsKoreaChannel():
            case enPworldMapType_OnlienFuben when actor is PlayerActor:
                return false;
            case enPworldMapType_WeaponKingTangle or enPworldMapType_WeaponKingArena:
                return WeaponKingSys.Instance.CheckIsEnemy(actor.m_SerialID);
            case enPworldMapType_GuildCityBattle:
                return !GuildCityBattleSys.Instance.IsTeamMate(actor);
            case enPworldMapType_AcrossBoss when WrapSys.ShenjiangSys_IsConqueror(CAccMgr.Instance.RID) || WrapSys.ShenjiangSys_IsConqueror(actor.m_SerialID):
                return true;
        }
        if (QiecuoSys.Instance is { QiecuoState: TarvoQiecuoState.Fighting } duel && duel.QiecuoOpponent == actor)
        {
            return true;
        }
        return actor.attributeComponent?.inSafeArea != true && Hero?.attributeComponent?.inSafeArea != true && MapType switch
        {
            enPworldMapType_PVP => !IsBattleMate(actor),
            enPworldMapType_Jingzhou => !JingZhouBattleSys.Instance.IsTeammate(actor),
            _ when MapMgr.Instance.isSingleJingZhouBattle() => !SingleJingZhouBattleSys.Instance.IsTeamMate(actor),
            _ => IsStranger(actor) && (CheckIsGuildWildEnemy(actor) || IsOutlaw(actor) || (HeroPVPState == PvpModel.Free && !actor.ImageFlag)),
        };
    }

    /// <summary>His guild and the hero's are at war in the fields.</summary>
    public bool CheckIsGuildWildEnemy(SceneActor actor) =>
        actor.attributeComponent.scenePlayerData is { m_GuildID: > 0 and var guild } && GuildSys.Instance.IsAtWarWith(guild);

    public void SetActorCamp(SceneActor? actor)
    {
        if (actor?.attributeComponent is { } attributes)
        {
            attributes.camp = SideOf(actor);
            CheckShowPlayerHP(actor);
        }
    }

    /// <summary>War, guilds and modes change by the server's word: after it, whoever has changed sides is shown so.</summary>
    public void Update()
    {
        if (!IsOpenLand || !_news.Take())
        {
            // Contests have sides of their own.
            return;
        }
        foreach (var actor in ActorManager.Instance.GetActorByType(Players) ?? [])
        {
            // An attacker is an enemy for a while, and a double for as long as its challenge lasts.
            if (actor is PlayerActor { m_IsHero: false, ImageFlag: false, attributeComponent: { IsTempleEnemy: false } attributes } player
                && attributes.camp != SideOf(player))
            {
                SetActorCamp(player);
            }
        }
    }

    /// <summary>Reckons anew on which side every player stands.</summary>
    public void RefreshPVPCamp() => ActorManager.Instance.GetActorByType(Players)?.ForEach(actor => RefreshPVPCamp(actor as SceneActor));

    public void RefreshPVPCamp(SceneActor? actor) => SetActorCamp(actor as PlayerActor);

    public void LocalRefreshActorCampByID(long id) => SetActorCamp(ActorManager.Instance.GetActorByID(id) as SceneActor);

    /// <summary>Enemies and mates show their health while they live.</summary>
    public void CheckShowPlayerHP(SceneActor actor)
    {
        if (Hero is not { } hero || actor == hero)
        {
            return;
        }
        var isWanted = actor.attributeComponent.camp != hero.attributeComponent.camp || TeamSys.Instance.CheckIsTeamMate(actor.m_SerialID)
            || (MapType == enPworldMapType_PVP && IsBattleMate(actor));
        if (!isWanted || actor.attributeComponent.creatureData is PlayerData)
        {
            EventSys.Instance.AddEventNow(Event.UI_Msg_UpdateCreatureHP, actor, isWanted && actor.attributeComponent.creatureData.m_currentHP > 0);
        }
    }

    private CampType SideOf(SceneActor actor) => CheckIsEnemy(actor) ? CampType.RedCamp : CampType.GreenCamp;

    private static bool IsBattleMate(SceneActor actor) =>
        LuaRootSys.Instance.GetLuaSystem("ZhengBaSys")?.GetLuaBoolData("CheckIsMate", actor.m_SerialID) == true;

    /// <summary>Both are past the novices' level, and of neither one team nor one guild.</summary>
    private static bool IsStranger(SceneActor actor) =>
        actor.attributeComponent is { scenePlayerData: { } described } attributes && GuildSys.Instance?.m_data != null
        && Math.Min(CAccMgr.Instance.Level, attributes.level) >= PVP_NOVICEPLAYER_PROTECT_LEVEL
        && !TeamSys.Instance.CheckIsTeamMate(actor.m_SerialID)
        && (GuildSys.Instance.GetSelfGuildID() is var guild && (guild == 0 || guild != described.m_GuildID));

    private bool IsOutlaw(SceneActor actor) => actor.attributeComponent.creatureData is PlayerData data && GetEvilNameColor(data.m_PvpEvilID) >= OutlawColor;
}
