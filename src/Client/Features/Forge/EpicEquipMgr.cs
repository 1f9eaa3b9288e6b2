/*
 * Keeps epic parts by id and answers questions about them. InitNetData updates or creates the
 * parts and works out the total score and the active count, which then stand until its next call.
 * The other methods look through the parts at the moment they are asked.
 */
namespace Client;

/// <summary>The epic parts of one hero: the player's own, or those of somebody whom he looks at.</summary>
public sealed class EpicEquipMgr
{
    private readonly Dictionary<int, EpicEquip> m_epicEquipDic = [];
    private int totalScore;

    public int activeCount { get; private set; }

    private Dictionary<int, EpicEquip>.ValueCollection Parts => m_epicEquipDic.Values;

    public void InitNetData(EpicEquipInfo info)
    {
        totalScore = activeCount = 0;
        // The totals start at 0 and count the records of this message alone, so it has to carry
        // the whole set. A known part is refreshed in place, so whoever holds it sees the new
        // numbers.
        foreach (var record in info.epicequip_info)
        {
            var part = m_epicEquipDic[record.part] = GetEpicEquipByID(record.part) ?? new(record);
            part.Refresh(record);
            totalScore += part.score + (part.GradeRow(part.refine)?.score ?? 0);
            activeCount += part.active ? 1 : 0;
        }
        // The suit row is found by the number of active parts: three active parts take row 3.
        // Without a row nothing is added.
        totalScore += TableLoader.Instance.Find<ResEpicEquipSuit>(activeCount)?.score ?? 0;
    }

    public int GetTotalScore() => totalScore;

    public EpicEquipAttributeSet GetTotalAttr()
    {
        EpicEquipAttributeSet sum = new();
        foreach (var part in Parts)
        {
            sum.Add(part.attr);
        }
        return sum;
    }

    public EpicEquip? GetEpicEquipByID(int ID) => m_epicEquipDic.GetValueOrDefault(ID);

    public Dictionary<int, EpicEquip> GetEpicEquipDic() => m_epicEquipDic;

    public bool hasEpicEquipCanActive() => Parts.Any(part => part.canActive);

    public bool hasActivedEpicEquip() => Parts.Any(part => part.active);

    /// <summary>
    /// Passing false keeps this check from popping up a tip about a missing item.
    /// </summary>
    public bool HasEpicEquipCanRefine() => Parts.Any(part => part.active && EpicEquipSys.Instance.CheckCanRefine(part, false));

    /// <summary>No active part can be fed before it is refined.</summary>
    public bool isMaxLevel() => Parts.All(part => !part.active || part.level >= (part.GradeRow(part.refine)?.maxlevel ?? 0));

    public EpicEquip? GetEpicEquipByMaterialID(int materialID) => Parts.FirstOrDefault(part => part.config?.unlockcostID == materialID);

    /// <summary>The item still has a part to activate.</summary>
    public bool CheckActivedByMaterial(int materialID) => GetEpicEquipByMaterialID(materialID) is { active: false };

    public bool CheckCanActivedByMaterial(int materialID) => GetEpicEquipByMaterialID(materialID) is { canActive: true };
}
