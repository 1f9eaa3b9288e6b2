namespace Client;

/// <summary>The weapons look like a legendary one, or like one of its spirits.</summary>
public sealed class BuffWeaponTransmogrify(ResBuff row) : BaseBuff(row)
{
    public override void Execute()
    {
        var (tables, spirit) = (TableLoader.Instance, (int)Misc(2));
        var (item, set) = spirit >= 1
            ? tables.Find<ResQilingwaiguan>(spirit) is { } looks ? (looks.EquipID, looks.set) : default
            : tables.Find<tarvo_resource.LegendWeapon>((int)Misc(1)) is { } weapon ? (weapon.equipID, weapon.set) : default;
        if (tables.Find<ResItem>(item) is not { } models)
        {
            Log.Error($"The buff {m_id} names no weapon.");
            return;
        }
        var (left, right) = (models.fx.FirstOrDefault() ?? "", models.fx_r.FirstOrDefault() ?? "");
        HoldState(isOn =>
        {
            if (m_targetCreature.m_IsHero)
            {
                LegendWeaponSys.Instance?.SetMogrifyState(isOn, isOn ? m_startTime : -1, isOn ? m_startTime + m_duration + m_delayTime : -1);
            }
            m_targetCreature.attributeComponent.WeaponMogrify = isOn && left + right != "" ? new() { set = set, leftModel = left, rightModel = right } : null;
        });
    }
}
