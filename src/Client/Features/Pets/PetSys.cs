namespace Client;

/// <summary>The pets that fight beside their owners.</summary>
[Pending]
[RegisterSystem(typeof(PetSys), isInitNeed: false)]
public sealed class PetSys : TCoreSystem<PetSys>
{
    /// <summary>How often in a hundred times a pet hits, and dodges.</summary>
    public static int PetHitValue = 100, PetDodgeValue = 10;

    public List<PetData> m_fightPets { get; } = [];

    public sealed class PetData(BattlePetInfo petData, long carrRid, string carrName)
    {
        public readonly BattlePetInfo m_petInfo = petData;

        /// <summary>Whose pet it is.</summary>
        public readonly long m_carriaerRid = carrRid;

        public readonly string m_carriaerName = carrName;

        /// <summary>The pet's actor.</summary>
        public long seq => m_petInfo.seq;

        public int m_fight { get; set; }

        public int curHp => m_petInfo.hp;

        public ResPet? m_petCfg => m_petInfo.petID == null ? null : TableLoader.Instance.Find<ResPet>(m_petInfo.petID.id);

        /// <summary>An attribute by the name that the server has for it.</summary>
        public double GetAttribute(string name) => 0;
    }

    public void GetPetsInfo(Action? callback) { }

    public bool CheckPetCanSummon(int petId) => false;

    public void PetSummonReq(int petId) => BaseUI.ShowNotOpenYet();

    public void SetClientPet(bool isNext) { }

    /// <summary>A task has made a pet ready to rise.</summary>
    public bool PetUpShow { get; set; }

    public void checkPetCanUp(int taskId) { }
}
