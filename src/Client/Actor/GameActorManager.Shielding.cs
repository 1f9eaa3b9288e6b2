namespace Client;

/// <summary>Who is hidden by the player's wish or for a duel. Crowds are thinned elsewhere: <see cref="PlayerNumCtrlModule"/>.</summary>
public partial class GameActorManager
{
    internal const int EscortCar = 13;

    private const int Statue = 10;
    private const int Pet = 16;

    private bool _isHeroAlone;

    /// <summary>Whom the player wants to see.</summary>
    public ShieldType m_curShieldType { get; private set; }

    public static bool CheckPlayerNeedSheild(ShieldType type, SceneActor actor) =>
        type == ShieldType.ShieldAll || (type == ShieldType.ShieldFriend && !SceneSys.Instance.CheckIsEnemy(actor));

    /// <summary>The player's wish counts in towns, in fields, and where one waits for a contest. Who fights must see whom he fights.</summary>
    public static bool CanChooseWhomToSee => MapMgr.Instance.CheckIsPublicMap()
        || MapMgr.Instance.CurrentMapType is enPworldMapType.enPworldMapType_JingzhouWaiting or enPworldMapType.enPworldMapType_DongkuWaiting;

    /// <summary>Never for whom the hero fights there.</summary>
    public bool CheckPlayerNeedSheild(SceneActor actor) => _isHeroAlone || (CheckPlayerNeedSheild(m_curShieldType, actor)
        && CanChooseWhomToSee && !actor.ImageFlag && actor != QiecuoSys.Instance.QiecuoOpponent);

    public void Reset() => (m_curShieldType, _isHeroAlone) = (default, false);

    /// <summary>Hides all other players for a while, whomever the player wants to see.</summary>
    public void LeaveHeroAlone(bool isAlone)
    {
        _isHeroAlone = isAlone;
        RefreshAllPlayerShieldStatus();
    }

    /// <summary>Changes the rule for other players.</summary>
    public void ShieldAllPlayer(ShieldType type)
    {
        if (m_curShieldType != type)
        {
            m_curShieldType = type;
            RefreshAllPlayerShieldStatus();
        }
    }

    /// <summary>Applies a rule once, which need not be the one in force.</summary>
    public void ShieldAllPlayerExcept(ShieldType type, ICollection<long>? excludes) =>
        ShieldPlayers(player => excludes?.Contains(player.m_SerialID) == true ? player.IsShield : CheckPlayerNeedSheild(type, player));

    /// <summary>What belongs to a player is hidden with him.</summary>
    public void SheildCarOfPlayer(NPCActor npc)
    {
        switch (npc.attributeComponent.creatureData)
        {
            case MonsterData { m_type: EscortCar } when npc.attributeComponent.m_createMonsterData?.m_OwnerInfo is { } owner:
                npc.IsShield = IsHidden(GetActorByID(owner.rid));
                break;
            case MonsterData { m_type: Statue }:
                npc.SendActorComponentEvent(new ActorDisappearEvent(CheckPlayerNeedSheild(npc)));
                break;
            case MonsterData { m_type: Pet } when npc.attributeComponent.m_PetData is { } pet && GetActorByID(pet.m_carriaerRid) is PlayerActor carrier:
                npc.IsShield = IsHidden(carrier);
                break;
        }
    }

    /// <summary>Leaves the hero alone with the scenery.</summary>
    public void ShieldAll() => ShieldEverybody(true);

    public void ShieldNone() => ShieldEverybody(false);

    public void ShieldAllNPC(bool shield, ICollection<long>? excludes)
    {
        foreach (var actor in GetActorByType(NPCType)!)
        {
            if (actor is NPCActor npc && npc.attributeComponent.sceneTableData?.m_sceneNPC != null && excludes?.Contains(npc.m_SerialID) != true)
            {
                npc.IsShield = shield;
            }
        }
    }

    /// <summary>Hides a player's pets, which nobody can hurt then. Who is hidden himself keeps them hidden.</summary>
    public void ShieldSinglePet(PlayerActor player, bool isShield)
    {
        foreach (var actor in GetActorByType(NPCType)!)
        {
            if (actor is NPCActor npc && npc.attributeComponent.m_PetData?.m_carriaerRid == player.m_SerialID)
            {
                npc.IsShield = isShield || IsHidden(player);
                npc.attributeComponent.m_isInvincible = isShield;
            }
        }
    }

    /// <summary>Friends and enemies have changed.</summary>
    public void RefreshAllPlayerShieldStatus() => ShieldPlayers(CheckPlayerNeedSheild);

    public void RefreshSinglePlayerShieldStatus(long rid)
    {
        if (GetActorByID(rid) is PlayerActor player)
        {
            player.IsShield = CheckPlayerNeedSheild(player);
        }
    }

    private static bool IsHidden(BaseSceneActor? owner) => owner is PlayerActor { } player && (player.NameObjectStatus || player.IsShield);

    private void ShieldPlayers(Func<PlayerActor, bool> isHidden)
    {
        foreach (var actor in GetActorByType(PlayerType)!)
        {
            if (actor is PlayerActor { m_IsHero: false } player)
            {
                player.IsShield = isHidden(player);
            }
        }
        foreach (var actor in GetActorByType(NPCType)!)
        {
            SheildCarOfPlayer((NPCActor)actor);
        }
    }

    private void ShieldEverybody(bool isShield)
    {
        foreach (var actor in GetActorByType(PlayerType)!.Concat(GetActorByType(NPCType)!))
        {
            if (actor is SceneActor { m_IsHero: false } other)
            {
                other.IsShield = isShield;
            }
        }
    }
}
