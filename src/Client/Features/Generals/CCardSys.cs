using tarvo_resource;

namespace Client;

/// <summary>The generals who serve the player.</summary>
[Pending]
public sealed class CCardSys
{
    /// <summary>A skill that a general has from so many stars on.</summary>
    public sealed record CCardSkill(tarvo_resource.CardSkill m_skill, int m_openStarLv);

    public static List<CCard> GetCombatUseCardLs() => [];

    public static List<CCard> GetTotalCombatValueTeamList(DetailInfo info, int level) => [];

    public static List<int> BaseGetCardWakeUpSkillList(int id, int wakeUpSort) => [];

    public static tarvo_resource.CardSkill? GetResCardSkill(int id) => TableLoader.Instance.Find<tarvo_resource.CardSkill>(id);

    public static CCard? GetDsbCardByID(int id) => null;

    public static void ClearNeedRemindCard() { }

    public static int getAllRelationAddPower() => 0;

    public static Dictionary<int, List<int>> m_cardTeamList { get; } = [];

    public static int m_useTeamId { get; set; }

    public static CCard? GetEnableCardByID(int id) => null;

    public static CCardState GetCCardState(int id) => default;

    public static CardState? GetCardStateById(int id) => TableLoader.Instance.Find<CardState>(id);

    /// <summary>A line of the roster.</summary>
    /// <param name="m_state">0 owned, 1 can be called, 2 can't.</param>
    public readonly record struct CCardState(CCard? m_card, int m_state, int m_index);

    /// <summary>Those of the lineup in use.</summary>
    public static List<CCard> GetCurrentFightCardInstance() => [];

    /// <summary>A general with what he has become.</summary>
    [ScriptVisible]
    public class CCard
    {
        public int m_id;
        public string m_name = "";
        public string m_icon = "";

        /// <summary>0 to 13.</summary>
        public int m_advLevel;
        public int m_starLevel;
        public int m_monsterID;
        public float m_modelSize = 1;
        public int m_combatValue;

        /// <summary>From 1 on.</summary>
        public int m_country;

        /// <summary>The mark of what he is: a child of the mark's template.</summary>
        public string m_cardTypeIcon = "";
        public int m_quility;
        public string m_describ = "";
        public CCardPP m_maxHP = new(), m_attack = new(), m_defense = new(), m_magicDefense = new(), m_hit = new(), m_dodge = new(), m_crit = new();
        public CCardPP m_secret_attack = new(), m_secret_defense = new(), m_magicalPiercing = new(), m_physicalPiercing = new();
        public CCardPP m_resilience = new(), m_critResister = new(), m_critDamageReduce = new();
        public CCardPP m_fire_atk = new(), m_fire_def = new(), m_fire_pen = new();
        public CCardPP m_water_atk = new(), m_water_def = new(), m_water_pen = new();
        public CCardPP m_metal_atk = new(), m_metal_def = new(), m_metal_pen = new();
        public CCardPP m_wood_atk = new(), m_wood_def = new(), m_wood_pen = new();
        public CCardPP m_earth_atk = new(), m_earth_def = new(), m_earth_pen = new();
        public List<CCardSkill> m_skillList = [];
        public int m_wakeUpSort;
        public int m_wakeUpInputTime;
        public int m_leapTime_Suc;

        public float m_attackAddRit = 1, m_attackWakePropertyRatio;

        public CCard() { }

        public List<int> GetSkillIds() => [];

        public List<int> GetListCardEquipBuff() => [];

        public CCard(
            int id, int starLevel, bool isSummond, int wakeSort, int wakeInputTime, int level, int exp, int _starLevel_adv,
            Dictionary<CardEquipPos, CardEquip>? dic_card_equip, Dictionary<CardRunePos, CardRune>? dic_card_rune, int leapSuccTime, int leapFailTime)
        {
            (m_id, m_starLevel, m_wakeUpSort, m_wakeUpInputTime, m_leapTime_Suc) = (id, starLevel, wakeSort, wakeInputTime, leapSuccTime);
            if (GetCardStateById(id) is { } row)
            {
                (m_name, m_icon, m_describ, m_quility, m_country) = (row.name, row.icon, row.describ, row.quality, row.country);
            }
        }

        public static bool IsNeedShowAttrByCreatureAttributeType(int type) => GetProperty2AttrStrByCreatureAttributeType(type, out _);

        public static bool GetProperty2AttrStrByCreatureAttributeType(int type, out string name)
        {
            int[] texts = [3410130, 3410131, 3410132, 3410133, 3410135, 3410136, 3410134];
            name = type >= 0 && type < texts.Length ? TextData.GetText(texts[type]) : "";
            return name.Length > 0;
        }

        public bool GetCardAttrByCreatureAttributeType(int type, out CCardPP? part) =>
            (part = new[] { m_maxHP, m_attack, m_defense, m_magicDefense, m_hit, m_dodge, m_crit }.ElementAtOrDefault(type)) != null;
    }

    /// <summary>An attribute of a general.</summary>
    public sealed class CCardPP
    {
        public int m_totalValue;
        public int m_rune_value;
    }

    public static void InitCard(SCCardData_one_Rsp? cards) { }

    public static void saveCardRelationshipNetData(SCFetterInfoRsp? bonds) { }

    public static void CheckNeedReqAgain() { }

    public static void AddCard(int id, bool showGetUI) { }

    public static CCard? GetMyCardByID(int id) => null;

    public static bool IsOpenCardEquip() => true;

    public static void ForeachCardEquip(Action<CardEquip> action) { }

    public static CardEquip? GetCardEquip(int cardId, CardEquipPos pos) => null;

    public static Dictionary<CardEquipPos, CardEquip> GetCardEquipsByCardIDAndSuitID(int cardID, int suitID) => [];

    public static CardRune GetCardRune(int cardRuneID) => new() { m_ID = cardRuneID, m_resItem = TableLoader.Instance.Find<ResItem>(cardRuneID) };

    public static void WearCardEquip(int cardId, CardEquip gear) => BaseUI.ShowNotOpenYet();

    public static void DemountCardEquip(int cardId, int pos) => BaseUI.ShowNotOpenYet();

    public static void SellCardEquip(List<long> guids, Action? callback) => BaseUI.ShowNotOpenYet();

    public static void UpdateCallCardList() { }

    public static List<CCard> GetMysteryFightCardInstance() => [];

    public static void HandleCallCardCreature(CCard card, float lifeTime, SceneActor creature) { }

    /// <summary>The seconds until any general can be called again.</summary>
    public static float CallCardCD => 0;

    public static List<int> GetCanCallCardLs() => [];

    public static List<CardBattleState> GetCardBattleStateLs() => [];

    /// <summary>How a general who can be called stands in this fight.</summary>
    public sealed class CardBattleState
    {
        public const int Ready = 0, Active = 1, Out = 2;

        public int State { get; set; }

        public float LeftTime { get; set; }
    }
}
