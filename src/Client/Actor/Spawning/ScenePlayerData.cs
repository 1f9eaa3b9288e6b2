namespace Client;

/// <summary>Describes a player, or someone who looks like one. It stays with the actor, and the server refreshes it.</summary>
public sealed partial class ScenePlayerData : SceneObjectData
{
    public int m_VIP;

    /// <summary>Items and their stars.</summary>
    public int m_weapon, m_seconedWeapon, m_mainweapon_star, m_seconedWeapon_star;

    /// <summary>The costume of each series of weapons.</summary>
    public Dictionary<int, int> m_weaponAvatars = [];

    /// <summary>The looks, which are also the model.</summary>
    public int m_avatar;

    public Sex m_sex;
    public PointType m_pointType = PointType.PT_Player;

    /// <summary>The lowest star and level of the equipment.</summary>
    public int m_minstar, m_minlevel;

    public int m_level;
    public int m_status;
    public Vector3 m_scale = Vector3.One;

    /// <summary>In degrees.</summary>
    public Vector3 m_rotation;

    public AreaObject? m_areaInfo;
    public int m_GuildID;
    public string m_GuildName = "";

    /// <summary>-1 for the unmarried.</summary>
    public long m_partnerID = -1;

    public string? m_partnerName;

    /// <summary>The server that the player comes from.</summary>
    public string m_ZoneName = "";

    public viewModelMount? m_mount;
    public int m_clothesHoleLevel = -1;
    public float m_moveSpeedAdd = 1;

    /// <summary>Who rides along, in the order of the seats.</summary>
    public List<ScenePlayerData> m_followers = [];

    public int m_prefession = 1;
    public long m_team_id = -1;
    public int m_titleID = -1;
    public bool m_isHideTitle;
    public int m_touxianID = -1;
    public int m_wingID = -1;

    /// <summary>The light that his gems give him; 0 for none.</summary>
    public int m_halo;

    public List<SCWarArtifactClientInfoRsp> m_shenqi = [];
    public int mShenqiFashionID;
    public int m_PVPEvilID;
    public int m_PVPEvilState;
    public List<SkillInfo> m_mainSkill = [];
    public List<SkillInfo> m_secSkill = [];
    public int m_car_quality;
    public bool m_car_timeout = true;
    public int m_soloEscortRouteId;
    public int m_soloEscortRouteIndex;

    /// <summary>The model is made at once, however far the hero is.</summary>
    public bool m_IsCreateModelAtFirst;

    /// <summary>What the player is doing as he enters.</summary>
    public CSActivityViewActState? m_State;

    /// <summary>-1 until the server tells it.</summary>
    public long m_fight = -1;

    public int m_limitBreakLevel;

    public ScenePlayerData() { }

    /// <summary>A player on an area server.</summary>
    public ScenePlayerData(UnitDetailInfo unit)
    {
        m_ID = unit.seq;
        if (unit.pos is { } place)
        {
            m_pos = place.ToMetres();
            m_rotation = TarvoTools.UncompressMovEulerAngel(place.dir);
        }
        m_areaInfo = unit.areaInfo;
        m_State = unit.state;
        m_AddBuffList = unit.add_buffer_list;
        m_EffectBuffList = unit.effect_buffer_list;
        SetViewModelInfo(unit.model);
    }

    /// <summary>An opponent in the arena.</summary>
    public ScenePlayerData(ArenaUserInfo user)
    {
        m_ID = user.rid;
        m_areaInfo = new() { m_currentHP = user.property.max_hp, m_property = user.property };
        m_State = new() { stateId = ActorStateType.Idle };
        SetViewModelInfo(user.model);
    }

    /// <summary>The series of the main weapon.</summary>
    public int m_weaponSet => TableLoader.Instance.Find<ResItem>(m_weapon)?.set ?? 1;

    /// <summary>Takes over how a player looks now.</summary>
    public void SetViewModelInfo(viewModelInfo? model)
    {
        if (model == null)
        {
            return;
        }
        m_name = TextMarkup.Defuse(model.name ?? "");
        m_ZoneName = model.zone_name;
        m_level = model.level;
        m_VIP = model.vip;
        m_status = model.status;
        m_fight = model.fight;
        m_limitBreakLevel = model.break_state_level;
        m_isMarried = model.mate_data != null;
        m_partnerID = model.mate_data?.mate_rid ?? -1;
        m_partnerName = model.mate_data?.name;
        m_GuildID = model.gid;
        m_GuildName = model.guildName;
        m_team_id = model.team_id;
        m_titleID = model.title;
        m_isHideTitle = model.title_hide == 1;
        m_touxianID = model.touxian;
        m_PVPEvilID = model.wild_pvp_evil_id;
        m_PVPEvilState = model.wild_pvp_mode;
        m_car_quality = model.car_quality;
        m_car_timeout = model.car_timeout;
        m_soloEscortRouteId = model.solo_escort_route_id;
        m_soloEscortRouteIndex = model.solo_escort_route_index;
        TakeLooks(model);
        TakeFollowers(model);
    }

    public void TakeFollowers(viewModelInfo model) => m_followers = [.. model.followers.Select(rider =>
    {
        ScenePlayerData data = new() { m_ID = rider.rid };
        data.SetViewModelInfo(rider.model);
        return data;
    })];

    private void TakeLooks(viewModelInfo model)
    {
        m_avatar = model.avatar;
        m_model = FashionSys.Instance.getClothesModelName(m_avatar);
        m_sex = (Sex?)CClothesSys.Instance.getClothesItem(m_avatar)?.sex ?? m_sex;
        m_prefession = CClothesSys.Instance.GetAvatarProfession(m_avatar);
        m_clothesHoleLevel = model.avatar_pos;
        m_minstar = model.suit?.star ?? 0;
        m_minlevel = model.suit?.level ?? 0;
        m_weapon = model.weapon;
        m_seconedWeapon = model.assis_weapon;
        m_mainweapon_star = model.mainweapon_star;
        m_seconedWeapon_star = model.secondaryweapon;
        m_mainSkill = model.mainweaponSkills;
        m_secSkill = model.secondaryweaponSkills;
        m_weaponAvatars.Clear();
        foreach (var costume in model.avatar_weapons)
        {
            m_weaponAvatars[costume.set] = costume.id;
        }
        m_mount = model.mount;
        m_wingID = model.ware_wing_id;
        m_halo = model.fuwen_suit;
        m_shenqi = model.shenqi;
        mShenqiFashionID = model.fabao_id;
    }
}
