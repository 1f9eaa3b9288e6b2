namespace Client;

/// <summary>The tab of the mounts, one at a time.</summary>
public partial class RoleInformatiomWindow
{
    private readonly List<MountData> m_mountDatas = [];
    private int m_mountIndex;
    private Node m_mountTran = null!;
    private Node? m_mountDescribeTran, m_mountAttrTran;

    /// <summary>A value of a mount, raised by what it was fed.</summary>
    public static int CalculateMountAttr(MountData mount, int value) => (int)(value * ((mount.zhuling * mount.m_resMount!.zhulingPercent / 1000.0) + 1));

    /// <summary>A value of a mount, raised by its awakening: all the grades that it has reached, and its way into the next.</summary>
    public static int CalculateWakeAttr(int mountId, int value, int level, int process) =>
        level < 1 ? value : (int)MathF.Floor(value * ResMountWakeUp.FactorOf(grade => MountSys.Instance.GetMountWake(mountId, grade), level, process));

    private void InitMountUI()
    {
        var right = Right(RoleInformationType.Mount);
        (m_mountTran, m_mountDescribeTran, m_mountAttrTran) = (Center(RoleInformationType.Mount), GetTrans(right, "mountDes"), GetTrans(right, "attr"));
    }

    private void InitMountInfo()
    {
        var mounts = MountSys.Instance;
        m_mountIndex = 0;
        m_mountDatas.Clear();
        foreach (var info in m_roleDetailinfo.mount?.mounts ?? [])
        {
            if (mounts.GetMountForId_Level(info.id, info.adv) is not { } row)
            {
                Log.Error($"There is no resMount for id:{info.id} Lv:{info.adv}");
                continue;
            }
            MountData mount = new() { id = info.id, adv = info.adv, star = info.star, score = info.fight, zhuling = info.adv_zhulin, m_resMount = row };
            (mount.awake_level, mount.awake_process, mount.m_equipList) = (info.awake_level, info.awake_process, info.equip);
            (mount.m_resEquip, mount.m_resMountWakeUp) = (mounts.GetResMountEquip(info.id, info.star),
                info.awake_level > 0 ? mounts.GetMountWake(info.id, info.awake_level) : null);
            m_mountDatas.Add(mount);
        }
        Array.ForEach([GetTrans(m_mountTran, "mountRoot"), TryGetTrans(m_mountTran, "cardModelCamera"), m_mountDescribeTran, m_mountAttrTran],
            node => SetActive(node, m_mountDatas.Count > 0));
    }

    private void UpdateMountInfo()
    {
        const int FirstLevelText = 8020554;
        if (m_mountDatas.ElementAtOrDefault(m_mountIndex) is not { m_resMount: { } row, m_resMountWakeUp: var woken } mount)
        {
            return;
        }
        var view = Card3DView.AddTo(m_mountTran);
        (view.m_effectOffset, view.m_effectScale) = woken == null ? default : (new Vector3(woken.FxOffsetX, woken.FxOffsetY, woken.FxOffsetZ), woken.FxScale);
        view.m_effectScale = view.m_effectScale > 0 ? view.m_effectScale : 1;
        view.InitMount(row, woken?.FxWakeUp ?? "", this, Part("cardTexture"), Part("cardpersonRoot"));
        Show("label_name", woken == null ? row.Name : null);
        Show("label_lv", woken != null ? null : mount.adv is >= 1 and <= 5 ? TextData.GetText(FirstLevelText + mount.adv - 1) : "");
        Show("label_name_wake", woken == null ? null : $"{GetQualityColor(woken.Quality)}{woken.name} {row.Name}");
        Show("label_num", $"{m_mountIndex + 1}/{m_mountDatas.Count}");
        Show("cardStar", GetEquipStarText(mount.star));
        Part("cardStar")?.Children.ToList().ForEach(hollow => hollow.OwnActive = mount.star < 5);
        ShowPower(mount.score);
        SetLabel(m_mountDescribeTran, MountSys.Instance.GetMountForId_Level(mount.id, 1)?.Describe);
        ShowMountGear(mount);
        ShowMountAttributes(mount, row);

        Node? Part(string name) => GetTrans(m_mountTran, name);

        void Show(string name, string? text)
        {
            SetActive(Part(name), text != null);
            SetLabel(Part(name), text ?? "");
        }
    }

    private void ShowMountGear(MountData mount)
    {
        for (var pos = 1; TryGetTrans(m_mountTran, $"item_{pos}") is { } slot; pos++)
        {
            var id = mount.m_resEquip?.Equipment.ElementAtOrDefault(pos - 1) ?? 0;
            SetActive(slot, id > 0);
            if (id > 0)
            {
                SetItemIcon(slot, "ico", "quality", id, 1);
                SetGray(slot, !MountSys.Instance.CheckIsEquip(mount, pos), false);
                InitWinClickShowItem(slot, GetResItem(id));
            }
        }
    }

    private void ShowMountAttributes(MountData mount, ResMount row)
    {
        const int SpeedText = 2400107, MostLines = 4;
        List<(string, object)> lines =
        [
            .. ((int[])[row.Attack, row.MaxHP, row.Defense, row.MagicDefense, row.Hit, row.Dodge, row.Crit])
                .Select(value => CalculateWakeAttr(mount.id, CalculateMountAttr(mount, value), mount.awake_level, mount.awake_process)).Index()
                .Where(gain => gain.Item >= 1).Select(gain => (CaptionOf((int)EnumText.ET_AttackLine + gain.Index), gain.Item)),
        ];
        if (row.Speed >= 1)
        {
            lines.Add((CaptionOf(SpeedText), $"{(row.Speed / 10) + 100}%"));
        }
        WriteLines(m_mountAttrTran, [.. lines.Take(MostLines)], "attr");
    }

    /// <param name="pos">1 for the one before, 2 for the next.</param>
    private void OnMountChangeBtnClicked(int pos)
    {
        if (m_mountDatas.Count is > 1 and var count)
        {
            m_mountIndex = (m_mountIndex + count + pos switch { 1 => -1, 2 => 1, _ => 0 }) % count;
            UpdateMountInfo();
        }
    }
}
