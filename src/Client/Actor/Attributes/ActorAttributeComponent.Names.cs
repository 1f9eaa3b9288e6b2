namespace Client;

/// <summary>What stands over the actor's head.</summary>
public partial class ActorAttributeComponent
{
    private const int CardMonster = 2;
    private const int FightFlag = 12;
    private const int GuildCar = 13;
    private const int PetMonster = 16;
    private const int PetNameText = 2610600;

    /// <summary>Stands in place of the name while it isn't empty.</summary>
    public string m_escortTitle { get; set; } = "";

    /// <summary>The title worn; -1 for none.</summary>
    public int titleId =>
        GetOwner().m_IsHero ? CPlayerTitleSys.Instance.m_hideShowTitle ? -1 : CPlayerTitleSys.Instance.GetCurEquipTitle()?.m_resData.ID ?? -1
        : scenePlayerData is { m_isHideTitle: false } player ? player.m_titleID : -1;

    /// <summary>The rank; -1 for none.</summary>
    public int touxianId =>
        (GetOwner().m_IsHero ? CPlayerTitleSys.Instance.GetCurTouxian()?.m_resData.ID : null) ?? scenePlayerData?.m_touxianID ?? -1;

    public int limitBreakLv => scenePlayerData?.m_limitBreakLevel ?? 0;

    /// <summary>The quality of the car that a player escorts: 0 when it came too late, -1 without a player.</summary>
    public int car_quality => GetOwner().m_IsHero ? YaBiaoSys.Instance.GetMyCarQuality()
        : scenePlayerData is not { } player ? -1 : player.m_car_timeout ? 0 : player.m_car_quality;

    public string GetPartnerName() => scenePlayerData?.m_partnerName ?? "";

    public string GetPartnerColorName() => GetPartnerName();

    public string GetGuildName() =>
        GetOwner().m_IsHero ? GuildSys.Instance.GetGuildName() : scenePlayerData?.m_GuildName ?? m_createMonsterData?.m_GuildName ?? "";

    /// <summary>The name with its colour before it.</summary>
    public string GetHeadName()
    {
        GetHeadNameAndColor(out var name, out var color);
        return color + name;
    }

    public void GetHeadNameAndColor(out string name, out string color)
    {
        name = m_escortTitle.Length > 0 ? m_escortTitle : creatureData.m_name;
        if (m_PetData is { } pet && creatureData is MonsterData { m_type: PetMonster })
        {
            var master = ActorManager.Instance.GetActorByID(pet.m_carriaerRid) as SceneActor;
            name = $"{TextData.GetText(PetNameText, master?.attributeComponent.creatureData.m_name ?? pet.m_carriaerName)}\n{creatureData.m_name}";
        }
        color = TextData.GetText(NameColor());
        if (GetOwner() is PlayerActor player && (player.m_IsHero ? PetSys.Instance.m_PetActor?.m_SerialID : m_carryPetSeq) is { } carried and not 0)
        {
            // It bears its master's name, in the same colour.
            EventSys.Instance.AddEvent(Event.UpdatePlayerInSceneLabel, carried);
        }
    }

    /// <summary>The guild with its colour before it; empty where guilds aren't shown.</summary>
    public string GetGuildColorName()
    {
        var guild = GetGuildName();
        if (guild.Length == 0 || !MapMgr.Instance.CanShowGuildName())
        {
            return "";
        }
        var isOwn = guild == GuildSys.Instance.GetGuildName();
        return GetOwner() is PlayerActor ? Colored(isOwn ? NameColorIndex.selfGuild : NameColorIndex.otherGuild)
            : creatureData is MonsterData { m_type: GuildCar } ? Colored(isOwn ? NameColorIndex.selfCarGuild : NameColorIndex.otherCarGuild) : "";

        string Colored(int color) => $"{TextData.GetText(color)}<{guild}>";
    }

    /// <summary>The name for texts in the scene, which have colours of their own.</summary>
    public string GetColorNameStr()
    {
        var owner = GetOwner();
        return owner.m_SerialID == CAccMgr.Instance.RID ? $"<color=#fabb25>{creatureData.m_name}</color>"
            : TarvoTools.GetTextMeshNameColor(
                owner is PlayerActor ? "[f82b2b]" : pointType switch
                {
                    PointType.PT_Table_NPC => "[ffb900]",
                    PointType.PT_Table_Collection => "[32c640]",
                    _ => "[06ff00]",
                },
                creatureData.m_name);
    }

    private int NameColor()
    {
        var owner = GetOwner();
        if (owner is PlayerActor)
        {
            return owner.m_IsHero ? NameColorIndex.Self : Enmity(NameColorIndex.enemyPlayer, NameColorIndex.peacePlayer);
        }
        return pointType switch
        {
            PointType.PT_Table_Collection => NameColorIndex.collection,
            PointType.PT_Table_NPC => NameColorIndex.NPC,
            _ when creatureData is MonsterData monster => MonsterColor(monster),
            _ => NameColorIndex.NPC,
        };

        int Enmity(int enemy, int peaceful) => SceneSys.Instance.CheckIsEnemy(owner) ? enemy : peaceful;

        int MonsterColor(MonsterData monster) => monster.m_type switch
        {
            CardMonster => Enmity(NameColorIndex.enemyCard, NameColorIndex.peaceCard),
            FightFlag => monster.m_name.Contains(CAccMgr.Instance.Name) ? NameColorIndex.selfFightFlag : NameColorIndex.otherFightFlag,
            GuildCar => GetGuildName() == GuildSys.Instance.GetGuildName() ? NameColorIndex.selfCar : NameColorIndex.otherCar,
            PetMonster => m_PetData?.m_carriaerRid == CAccMgr.Instance.RID
                ? NameColorIndex.Self : Enmity(NameColorIndex.enemyPlayer, NameColorIndex.peacePlayer),
            _ when sceneTableData?.m_sceneColliection != null => NameColorIndex.collection,
            _ => monster.m_quality switch
            {
                < 3 => NameColorIndex.normalMonster,
                3 => NameColorIndex.advanceMonster,
                4 => NameColorIndex.peaceNPC,
                _ => NameColorIndex.Boss,
            },
        };
    }
}
