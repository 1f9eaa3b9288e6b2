namespace Client;

/// <summary>An attribute of a soul, before and after it has grown.</summary>
public sealed class WingSoulSuccess_ui_window : WindowRoot
{
    private const int NORMAL_POSY = 30, SPECIAL_POSY = -14;

    private WingSoulStrength? m_info;

    public override void InitParams(object? parameters) => m_info = parameters == null ? m_info : parameters as WingSoulStrength;

    public override void InitWindow(bool open, int state)
    {
        InitCamera(open, true, true, false, -1);
        base.InitWindow(open, state);
        if (open)
        {
            ShowAttr();
        }
    }

    public override void Click(Node obj)
    {
        if (obj.Name is "Btn" or "btn_close")
        {
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.WingSoulSuccess_ui_window, false);
        }
    }

    private void ShowAttr()
    {
        if (m_info is not { info: { } result } grown)
        {
            return;
        }
        WingRuneAttr? At(int level) => WingSoulSys.Instance.GetGetWingSoulCfg(grown.wingId, grown.Grade, level)?.attr.ElementAtOrDefault(result.attr_num - 1);
        // A first step begins at 0, if the table has that level.
        var oldLevel = At(grown.oldLv) == null ? Math.Max(1, grown.oldLv) : grown.oldLv;
        if (At(oldLevel) is not { } before || At(result.all_adv) is not { } after)
        {
            return;
        }
        var (current, next, isSpecial) = (GetTrans("current")!, GetTrans("next")!, result.extar_adv != 0);
        SetActive("label_jixian", isSpecial);
        if (result.extar_adv is >= 0 and <= 3)
        {
            Array.ForEach([current, next], row => row.LocalPosition = row.LocalPosition with { Y = isSpecial ? SPECIAL_POSY : NORMAL_POSY });
            SetLabel(GetTrans("label_jixian"), TextData.GetText(EnumText.ET_WING_SOUL_SUCC_LEVEL, $"{result.extar_adv + 1}"));
            SetLabel(GetTrans("successTxt"), TextData.GetText(isSpecial ? EnumText.ET_WING_SOUL_SUCC_SPECIAL : EnumText.ET_WING_SOUL_SUCC_NORMAL));
        }
        void Write(Node row, string line, string label, string text) => SetLabel(row.Find(line)?.Find(label), text);
        Write(current, "LabelWidget1", "ppName", TextData.GetText(EnumText.ET_WING_SOUL_SUCC_NAME, $"{grown.Grade}", before.txt));
        Write(current, "LabelWidget1", "pre", $"+{oldLevel}");
        Write(current, "LabelWidget2", "ppName", before.txt);
        Write(current, "LabelWidget2", "pre", $"+{before.value}");
        Write(next, "LabelWidget1", "pre", $"{after.txt}+{result.all_adv}");
        Write(next, "LabelWidget2", "pre", $"+{after.value}");
    }
}
