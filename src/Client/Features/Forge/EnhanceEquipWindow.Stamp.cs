namespace Client;

/// <summary>The smith's stamp and its souls at a glance.</summary>
public sealed partial class EnhanceEquipWindow
{
    /// <summary>Its own windows may have raised the stamp or a soul.</summary>
    public override void OnFucus()
    {
        if (m_open && m_CurWndKind == OpenWndKind.EquipedSmelt)
        {
            InitSmeltWndDetail();
        }
    }

    private void InitSmeltWndDetail()
    {
        var smelt = SmeltSys.Instance;
        ShowView(m_smeltRoot);
        Put(m_smeltRoot, "label", Text(2700036));
        Put(m_smeltRoot, "label1", Text(2700037));
        var stamp = smelt.GetSmeltUpgradeData(SmeltSys.Stamp, smelt.YuxiLevel) ?? new();
        ResSmeltUpgrade[] souls = [.. Enumerable.Range(SmeltSys.FirstSoul, SmeltSys.Souls)
            .Select(type => smelt.GetSmeltUpgradeData(type, smelt.GetSoulLevelByType(type)) ?? new())];
        object[] ofSouls = [souls[0].attack, souls[1].hp, souls[2].crit, $"{souls[3].critdamage / 10}%"],
            ofStamp = [stamp.defense, stamp.magicDefense, stamp.hit, stamp.dodge];
        for (var i = 0; i < SmeltSys.Souls; i++)
        {
            Put(m_smeltRoot, $"soul{i + 1}/level", Text(1787, smelt.GetSoulLevelByType(SmeltSys.FirstSoul + i)));
            Put(m_smeltRoot, $"lianqi/attribute{i + 1}/num_now", ofSouls[i]);
            Put(m_smeltRoot, $"yuxi/attribute{i + 1}/num_now", ofStamp[i]);
        }
        Put(m_smeltRoot, "leftyuxi/level", smelt.YuxiLevel + Text((int)EnumText.ET_Phalanx12));
        Put(m_smeltRoot, "yuxi/title/label", Text((int)EnumText.ET_StampLevel) + smelt.YuxiLevel + Text((int)EnumText.ET_Phalanx12));
        Show(m_smeltRoot, "yuxi/maxTxt", smelt.IsYuxiReachMaxLevel);
        var progress = Show(m_smeltRoot, "yuxi/exp_progress", !smelt.IsYuxiReachMaxLevel);
        Put(progress, "label_exp", $"[b]{smelt.YuxiValue}/{stamp.costNum}");
        SetSlider(At(progress, "slider_exp"), (float)smelt.YuxiValue / stamp.costNum);
        Put(m_smeltRoot, "zdl/label_zdl", stamp.score + souls.Sum(soul => soul.score));
        Show(m_smeltRoot, "btn_ronglian/redPoint", smelt.CheckSmeltRedPoint());
        Show(m_smeltRoot, "btn_lianqi/redPoint", smelt.CheckLianqiRedPoint());
        InitArtifactPrefabAndEffect(stamp.model, GetTrans("artifactModelRoot"), stamp.effect);
    }
}
