namespace Client;

/// <summary>The pets that fight beside their owners.</summary>
[Pending]
[RegisterSystem(typeof(PetSys), isInitNeed: false)]
public sealed class PetSys : TCoreSystem<PetSys>
{
    /// <summary>How often in a hundred times a pet hits, and dodges.</summary>
    public static int PetHitValue = 100, PetDodgeValue = 10;

    public List<PetData> m_fightPets { get; } = [];

    public sealed class PetData(PetInfo info)
    {
        public readonly PetInfo m_petInfo = info;

        /// <summary>By the names that the server has for them.</summary>
        public readonly TarvoDictionary<string, int> m_Attrbute = new();

        /// <summary>Whose pet it is.</summary>
        public readonly long m_carriaerRid;

        public readonly string m_carriaerName = "";

        /// <summary>A pet that fights beside somebody.</summary>
        public bool m_isNetInfo;

        public PetData(PetInfo pet, long carrRid, string carrName, int _ = 0) : this(pet) { }

        public PetData(BattlePetInfo petData, long carrRid, string carrName)
            : this(new() { petID = petData.petID, name = petData.name, level = petData.level, growth = petData.growth })
        {
            m_petInfo.inborn_skills.AddRange(petData.inborn_skills);
            m_petInfo.random_skills.AddRange(petData.random_skills);
            (seq, curHp, m_carriaerRid, m_carriaerName) = (petData.seq, petData.hp, carrRid, carrName);
        }

        /// <summary>The pet's actor.</summary>
        public long seq { get; }

        public int m_fight { get; set; }

        public int curHp { get; }

        public List<int> skills => [.. m_petInfo.inborn_skills, .. m_petInfo.random_skills];

        public ResPet? m_petCfg => m_petInfo.petID == null ? null : TableLoader.Instance.Find<ResPet>(m_petInfo.petID.id);

        public double GetAttribute(string name) => m_Attrbute.TryGetValue(name, out var value) ? value : 0;

        public PetAptitude? GetAptitude(string name) => m_petInfo.aptitude.Find(gift => gift.attributename == name);
    }

    /// <summary>The quality of a gift by its limit, from 2 to 5.</summary>
    public static int GetAptitudeQua(int max) => 2;

    public void GetPetsInfo(Action? callback) { }

    public bool CheckPetCanSummon(int petId) => false;

    public void PetSummonReq(int petId) => BaseUI.ShowNotOpenYet();

    public void SetClientPet(bool isNext) { }

    /// <summary>A task has made a pet ready to rise.</summary>
    public bool PetUpShow { get; set; }

    public void checkPetCanUp(int taskId) { }
}
