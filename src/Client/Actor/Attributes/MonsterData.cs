/*
 * Builds the attributes, looks and habits of a monster, of a general who fights as one, or of a
 * pet. The constructors that get an id or a pet store what they were given and then run InitData,
 * which looks up the monster's row and the row for its level and, only when both exist, takes
 * looks, habits and attributes and sets m_hasInit. A pet branches off inside TakeAttributes: five
 * of its attributes and its skills come from the pet, and RefreshPetData can repeat that step
 * later. Values are written to the Original slot of the base class.
 */
using tools.MapData;
using Slot = Client.CreatureAttributeValueType;
using Type = Client.CreatureAttributeType;

namespace Client;

/// <summary>Attributes and habits of every creature that is no player, from the monster tables. Distances are in metres.</summary>
public sealed class MonsterData : CreatureData
{
    /// <summary>
    /// Stays 0 when the tables lack the monster, since InitData writes it only after both rows are
    /// found.
    /// </summary>
    public int m_ID;
    public int m_quality;
    public int m_mainlandDifficulty;
    public string m_title = "";
    public int m_type;
    public string m_modelPath = "";
    public float m_attackSpeed;
    public float m_initAttackDistance, m_minAttackDistance, m_maxAttackDistance;
    public float m_angerC;
    public float m_angerFix;

    /// <summary>A boss whose body value is used up collapses.</summary>
    public float m_maxPABodyValue, m_currentPABodyValue;

    public int m_aiType;
    public string m_deadVoise = "";
    public bool m_isTriggerQTE;
    public List<ChatBubble> m_chatBubble = [];
    public int m_attackType;
    /// <summary>
    /// float.MaxValue means the time never comes; TakeHabits puts it back wherever the level row
    /// holds 0.
    /// </summary>
    public float m_angerTime = float.MaxValue;
    public float m_checkRageBeginTime = float.MaxValue;
    public float m_mustSmallRageTime;
    public List<int> m_triggerBuffIdList = [];
    public List<int> m_dropTrapIdList = [];
    public int m_attackNum;
    public List<int> m_birthBuffId = [];
    public int m_destroyIcon;
    public int m_affix;
    public List<BirthEffect> m_birthEffect = [];
    public string m_deathEffect = "hit_death";
    public string m_disappearEffect = "";
    public bool m_DontShowName;
    public int m_specialmaterial;
    public int m_mysteryMonsterType;
    public float m_readyAttackRadius;
    public bool m_willChat;

    /// <summary>It makes an entrance.</summary>
    public bool m_ifPlayShowAni;

    public float m_modelScale = 1;
    public string m_head = "";
    public float m_visionField;
    public float m_chaseField;
    public int m_collectTypeId;
    public int m_collectBreakTimes;
    public bool m_showPatrolView;
    public bool m_isLastBoss;

    /// <summary>It is hardly thrown up by hits.</summary>
    public bool m_isIgnoreHeight;

    public MonsterData() { }

    /// <summary>
    /// Difficulty 1 and factors of 1 leave hit points and attack as the tables give them.
    /// </summary>
    public MonsterData(int ID, int level)
        : this(ID, level, 1, 1, 1, false) { }

    public MonsterData(int ID, int level, int difficulty, float hpFactor, float attackFactor, bool showPatrolView) =>
        InitData(ID, level, difficulty, hpFactor, attackFactor, showPatrolView);

    /// <summary>A general who fights as a creature.</summary>
    public MonsterData(int ID, int level, CCardSys.CCard card)
    {
        m_cardData = card;
        InitData(ID, level, 1, 1, 1, false);
    }

    public MonsterData(PetSys.PetData pet)
    {
        // Must be set before InitData, because TakeAttributes decides by m_petData whether the pet
        // or the monster tables supply hit points, attack, defences and skills.
        m_petData = pet;
        // A pet without configuration asks for id 0; when the table has no such row, m_hasInit
        // stays false.
        InitData(pet.m_petCfg?.monsterid ?? 0, pet.m_petInfo.level, 1, 1, 1, false);
    }

    /// <summary>A creature that the map file places.</summary>
    public MonsterData(int ID, int level, ReqMapItem item, int difficulty = 1)
    {
        m_readyAttackRadius = item.m_areaRedius;
        m_willChat = item.m_willChat == 1;
        m_ifPlayShowAni = item.m_ifPlayShowAni;
        m_visionField = item.m_visionField;
        // InitData writes no chase field, so the map's value stays in force; a creature made by
        // another constructor starts with 0.
        m_chaseField = item.m_chaseField;
        m_collectTypeId = item.m_collectTypeId;
        m_collectBreakTimes = item.m_collectBreakTimes;
        m_isLastBoss = item.m_isLastBoss;
        InitData(ID, level, difficulty, 1, 1, false);
    }

    /// <summary>What it attacks with, in the order of its row.</summary>
    public List<AISkill> m_attackList { get; } = [];

    /// <summary>What the monster attacks with, by the number of the skill.</summary>
    public Dictionary<int, CSkill> m_attackSkill { get; } = [];

    /// <summary>The skills it prefers against targets that are near, or far.</summary>
    public List<int> m_nearSkillOrder { get; } = [];

    public List<int> m_farSkillOrder { get; } = [];

    public CCardSys.CCard? m_cardData { get; }

    public PetSys.PetData? m_petData { get; }

    /// <summary>The tables know it.</summary>
    public bool m_hasInit { get; private set; }

    public bool m_isNpc { get; private set; }

    /// <summary>
    /// Works one way: the setter is private and nothing in the class clears the flag again.
    /// </summary>
    public void SetNpcFlag() => m_isNpc = true;

    /// <summary>The pet has changed: takes its attributes and skills anew.</summary>
    public void RefreshPetData()
    {
        // Without a pet or its monster row nothing is touched, and the attributes and skills taken
        // earlier stay as they are.
        if (m_petData == null || TableLoader.Instance.Find<ResMonster>(m_petData.m_petCfg?.monsterid ?? 0) is not { } row)
        {
            return;
        }
        // Only these five are the pet's own. Hit, dodge and move speed were taken from the monster
        // tables in TakeAttributes and are not renewed here.
        foreach (var type in (int[])[Type.MaxHP, Type.PhysicalAttack, Type.PhysicalDefense, Type.MagicDefense, Type.Crit])
        {
            // The pet keeps its attributes under the server's names, so the number of the type is
            // first turned into such a name.
            SetValue(type, Slot.Original, m_petData.GetAttribute(ConditionAttribute.Rows[type].m_ServerProName));
        }
        // The skills are the pet's, but the order of preference for near and far still comes from
        // the monster's row.
        InitSkillList(m_petData.m_petInfo.inborn_skills);
        SetSkillOrder(row.nearSkillOrder, m_nearSkillOrder);
        SetSkillOrder(row.farSkillOrder, m_farSkillOrder);
    }

    internal void InitSkillList(List<int> ids)
    {
        // The same list and dictionary are refilled at each refresh, so holders see the new
        // skills, and nobody may be looping over them meanwhile.
        m_attackList.Clear();
        m_attackSkill.Clear();
        for (var i = 0; i < ids.Count; i++)
        {
            if (ids[i] != 0)
            {
                CSkill skill = new(ids[i], 0, 1);
                // The index counts the empty places too: the ids 0, 501, 502 give entries with the
                // indexes 2 and 3, so an index is not a position in m_attackList.
                m_attackList.Add(new(i + 1, skill));
                // An id that occurs twice gets two entries in the list, each with its own CSkill,
                // while the dictionary keeps the first; Add would throw here.
                m_attackSkill.TryAdd(ids[i], skill);
            }
        }
    }

    internal void SetSkillOrder(string? text, List<int> order)
    {
        // Null or empty text leaves an empty order. The text "3,,x,1" gives 3 and 1: the empty
        // part is dropped silently, and x is logged and skipped.
        order.Clear();
        foreach (var part in (text ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries))
        {
            if (int.TryParse(part, out var number))
            {
                order.Add(number);
            }
            else
            {
                Log.Error($"[BOSS AI ORDER HAS INVALID NUMBER]{part},Monster ID:{m_ID}");
            }
        }
    }

    private void InitData(int id, int level, int difficulty, float hpFactor, float attackFactor, bool showPatrolView)
    {
        // The monster's row comes first because its quality is part of the key for the level:
        // quality 3 at level 20 and difficulty 2 needs the row for exactly these three. If either
        // row is missing, nothing is taken and the object keeps its defaults.
        if (TableLoader.Instance.Find<ResMonster>(id) is not { } row
            || TableLoader.Instance.Find<ResMonsterModel>(new ResMosterModelID { level = level, quality = row.quality, mainlandDifficulty = difficulty })
                is not { } ofLevel)
        {
            return;
        }
        // Set before the attributes are taken, since SetSkillOrder names this id when it logs a
        // bad number.
        m_ID = id;
        m_level = level;
        m_mainlandDifficulty = difficulty;
        m_showPatrolView = showPatrolView;
        TakeLooks(row);
        TakeHabits(row, ofLevel);
        TakeAttributes(row, ofLevel, hpFactor, attackFactor);
        // Comes last, so true means that looks, habits and attributes have all been taken.
        m_hasInit = true;
    }

    private void TakeLooks(ResMonster row)
    {
        m_quality = row.quality;
        m_name = row.name;
        m_title = row.title;
        m_modelPath = row.modelPath;
        m_type = row.type;
        m_DontShowName = row.dontShowName == 1;
        m_shape = row.shape;
        // A scale of 0 counts as not filled in and becomes full size, as a model scaled by 0 could
        // not be seen.
        m_modelScale = row.modelScale == 0 ? 1 : row.modelScale * Constants.VALUE_RATIO;
        m_head = row.head;
        // The list is assigned without a copy, as are the chat bubbles and the lists in
        // TakeHabits. Treat them as read-only, because the row may hold the same list.
        m_birthEffect = row.birthEffect;
        // An empty cell keeps the default that the field was declared with.
        m_deathEffect = string.IsNullOrEmpty(row.deathEffect) ? m_deathEffect : row.deathEffect;
        m_disappearEffect = row.disappearEffect;
        m_destroyIcon = row.destroyicon;
        m_specialmaterial = row.Specialmaterial;
        m_deadVoise = row.deadvoise;
        m_chatBubble = row.chat;
    }

    private void TakeHabits(ResMonster row, ResMonsterModel ofLevel)
    {
        m_isTriggerQTE = row.isTriggerQTE == 1;
        m_isIgnoreHeight = row.isIgnoreHeigh == 1;
        m_visionField = row.Aiview / 1000;
        m_initAttackDistance = row.initialAttackDistance * Constants.VALUE_RATIO;
        m_minAttackDistance = row.minAttackDistance * Constants.VALUE_RATIO;
        m_maxAttackDistance = row.maxAttackDistance * Constants.VALUE_RATIO;
        m_aiType = row.aiType;
        m_attackType = row.attacktype;
        m_attackNum = row.attacknum;
        m_affix = row.affix;
        m_mysteryMonsterType = row.monstertype;
        m_triggerBuffIdList = row.BuffId;
        m_dropTrapIdList = row.dropTrapId;
        m_birthBuffId = row.birthbuff;
        m_angerC = ofLevel.angerC;
        // A factor of 0 in the row means none is given and becomes 1.
        m_angerFix = row.anger == 0 ? 1 : row.anger * Constants.VALUE_RATIO;
        // A row with 30 gives 30; a row with 0 gives float.MaxValue, as 0 stands for no such time
        // and not for the very start. The next line follows the same rule.
        m_angerTime = ofLevel.angertime == 0 ? float.MaxValue : ofLevel.angertime;
        m_checkRageBeginTime = ofLevel.angerbegin == 0 ? float.MaxValue : ofLevel.angerbegin;
        m_mustSmallRageTime = ofLevel.deadtime;
    }

    private void TakeAttributes(ResMonster row, ResMonsterModel ofLevel, float hpFactor, float attackFactor)
    {
        Set(Type.Hit, Share(ofLevel.hit, row.hit));
        Set(Type.Dodge, Share(ofLevel.dodge, row.dodge));
        Set(Type.MoveSpeed, Share(ofLevel.moveSpeed, row.moveSpeed));
        // Fixed for every creature built here, and the same 1.5 that a player gets on a single
        // map.
        Set(Type.CritValueRate, 1.5f);
        m_attackSpeed = Share(ofLevel.attackSpeed, row.attackSpeed);
        // The factors for hit points and attack act only on the other branch, so a pet's strength
        // is never scaled by them.
        if (m_petData != null)
        {
            RefreshPetData();
            // A pet comes with the hit points it has left, where a monster starts with all of
            // them.
            m_currentHP = m_petData.curHp;
        }
        else
        {
            // The factor is applied on top of the shared value: where Share gives 1000, an
            // hpFactor of 1.5 makes 1500.
            Set(Type.MaxHP, Share(ofLevel.maxHP, row.maxHP) * hpFactor);
            // Has to follow the line above, because m_maxHP is read back from the attribute just
            // written.
            m_currentHP = m_maxHP;
            Set(Type.PhysicalAttack, Share(ofLevel.attack, row.attack) * attackFactor);
            Set(Type.PhysicalDefense, Share(ofLevel.defense, row.defense));
            Set(Type.MagicDefense, Share(ofLevel.magicDefense, row.magicDefense));
            Set(Type.Crit, Share(ofLevel.crit, row.crit));
            SetMonsterAttributesNew(row, ofLevel, true);
            InitSkillList(row.skill);
            SetSkillOrder(row.nearSkillOrder, m_nearSkillOrder);
            SetSkillOrder(row.farSkillOrder, m_farSkillOrder);
        }
        // The body value starts full, for pets as well as for monsters.
        m_maxPABodyValue = m_currentPABodyValue = Share(ofLevel.PABodyValue, row.PABodyValue);
        Set(Type.BloodReturnCoef, 1);
        Set(Type.MoveSpeedAdd, 1);
        Set(Type.AttackSpeedAdd, 1);

        void Set(int type, float value) => SetValue(type, Slot.Original, value);
    }

    /// <param name="m_index">Its place in the row, from 1 on.</param>
    /// <param name="m_skill">The skill.</param>
    public sealed record AISkill(int m_index, CSkill m_skill);
}
