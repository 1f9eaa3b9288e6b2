/*
 * Holds one pet as the server or the script describes it, and derives its attributes and score
 * through PetStrength and the tables. The constructors with arguments pass through Take, which
 * sets the owner, looks up the table rows and calls CalculateAttr, which ends with
 * CcalculateScore. Identity and health are set after Take, because they may read what it fills in.
 * Whoever changes m_petInfo later has to call CalculateAttr again, as the derived values do not
 * follow by themselves.
 */
namespace Client;

public sealed partial class PetSys
{
    /// <summary>One pet, with the attributes and the score that follow from what the server says of it.</summary>
    [ScriptVisible]
    public sealed class PetData
    {
        /// <summary>The id of its actor.</summary>
        public long seq;

        public long m_uid;
        public PetInfo m_petInfo = new();

        /// <summary>Whose pet it is.</summary>
        public long m_carriaerRid;

        public string m_carriaerName = "";

        /// <summary>By the names that the server has for them.</summary>
        public readonly TarvoDictionary<string, int> m_Attrbute = new();

        public long curHp;
        public ResPet? m_petCfg;
        public ResMonster? m_ResMonsterCfg;
        /// <summary>
        /// CcalculateScore sets it; PetSys then puts the script's figure in its place when that is
        /// not 0.
        /// </summary>
        public int m_fight;

        /// <summary>The inborn ones, then the others.</summary>
        public readonly List<int> skills = [];

        public bool m_isMyPet;

        /// <summary>It was described by the server of a shared map.</summary>
        public bool m_isNetInfo;

        public PetData() { }

        /// <summary>One of the hero's own.</summary>
        public PetData(PetInfo info) : this(info, CAccMgr.Instance.RID, CAccMgr.Instance.Name) { }

        public PetData(PetInfo info, long carrRid, string carrName)
        {
            Take(info, carrRid, carrName);
            // Key reads m_petInfo, so Take must have run. Id 430001 with idx 2 gives 43000102, and
            // the owner's rid is added to that.
            seq = m_uid = carrRid + Key;
            curHp = m_Attrbute["max_hp"];
        }

        public PetData(BattlePetInfo petData, long carrRid, string carrName)
        {
            PetInfo info = new() { petID = petData.petID, name = petData.name, growth = petData.growth, level = petData.level };
            // The lists are copied, so that a later Clear on the pet's lists does not empty those
            // of the message.
            info.aptitude.AddRange(petData.aptitude);
            info.inborn_skills.AddRange(petData.inborn_skills);
            info.random_skills.AddRange(petData.random_skills);
            Take(info, carrRid, carrName);
            seq = petData.seq;
            // The actor's id comes from the server here, so m_uid holds the key without the
            // owner's rid.
            m_uid = Key;
            curHp = petData.hp;
            m_isNetInfo = true;
        }

        /// <summary>Tells it from the other pets of its owner.</summary>
        private long Key => m_petInfo.petID is { } id ? (id.id * 100L) + id.idx : 0;

        /// <summary>
        /// An attribute the pet does not have counts as 0.
        /// </summary>
        public double GetAttribute(string name) => m_Attrbute.TryGetValue(name, out var value) ? value : 0;

        public PetAptitude? GetAptitude(string name) => m_petInfo.aptitude.Find(gift => gift.attributename == name);

        public int GetAptitudeCur(string name) => GetAptitude(name)?.cur ?? 0;

        public void CalculateAttr()
        {
            var tables = TableLoader.Instance;
            // This runs again after changes, so the old names must go before the new ones are
            // added.
            m_Attrbute.Clear();
            foreach (var (name, value) in PetStrength.Attributes(
                m_petInfo, tables.Find<ResPetModel>(m_petInfo.level), WrapSys.PetSys_GetPetAwake(m_petInfo.extract_level), Constant_a, Constant_b))
            {
                m_Attrbute.Add(name, value);
            }
            // The score is weighted from the attributes and so comes last.
            CcalculateScore();
        }

        public void CcalculateScore()
        {
            if (m_petCfg != null)
            {
                var (tables, weights) = (TableLoader.Instance, Instance.m_AttrbuteCof);
                // An attribute without a weight adds 0; one of 200 with weight 0.5 adds 100.
                // Inborn and random skills are looked up in different tables.
                m_fight = PetStrength.Score(
                    m_petCfg, m_Attrbute.Select(pair => weights.TryGetValue(pair.Key, out var weight) ? pair.Value * weight : 0),
                    m_petInfo.inborn_skills.Select(tables.Find<ResSkill>), m_petInfo.random_skills.Select(tables.Find<ResPetSkill>));
            }
        }

        private void Take(PetInfo info, long carrRid, string carrName)
        {
            m_petInfo = info;
            m_carriaerRid = carrRid;
            m_carriaerName = carrName;
            m_isMyPet = carrRid == CAccMgr.Instance.RID;
            // A pet without an id is looked up as 0. If no row is found, the monster row stays
            // null and no score is calculated.
            m_petCfg = TableLoader.Instance.Find<ResPet>(info.petID?.id ?? 0);
            m_ResMonsterCfg = m_petCfg == null ? null : TableLoader.Instance.Find<ResMonster>(m_petCfg.monsterid);
            skills.AddRange([.. info.inborn_skills, .. info.random_skills]);
            CalculateAttr();
        }
    }
}
