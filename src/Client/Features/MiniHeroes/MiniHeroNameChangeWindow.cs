namespace Client;

/// <summary>Gives a mini hero a name. It is opened with the mini hero.</summary>
public sealed class MiniHeroNameChangeWindow : WindowRoot
{
    private MiniHeroSys.MiniHeroData? m_data;

    public override void InitParams(object? parameters)
    {
        base.InitParams(parameters);
        m_data = parameters as MiniHeroSys.MiniHeroData;
    }

    /// <summary>A name that a player gives has no blanks.</summary>
    protected override void Opened(int state) => GetTrans("input")?.Get<TextField>()?.Value = m_data?.name.Replace(" ", "") ?? "";

    public override void Click(Node obj)
    {
        if (obj.Name == "btn_ok")
        {
            HandleNameChange();
        }
        else if (obj.Name is "btn_cancel" or "buttonClose")
        {
            CloseSelf();
        }
    }

    private void HandleNameChange()
    {
        const int LengthText = (int)EnumText.ET_CHRNAMELENGTHLIMITE, IllegalText = (int)EnumText.ET_CHRNAMEILLEGAL;
        const int Fine = 0, Banned = 1, TooLong = 2;
        var name = GetTrans("input")?.Get<TextField>()?.Value ?? "";
        var tested = TarvoTools.GetTestedName(name);
        var verdict = tested.Length == 0 ? TooLong : LoginAuthSys.Instance.CheckChrName(tested);
        if (verdict is Banned or TooLong)
        {
            ShowTips(verdict == Banned ? IllegalText : LengthText);
        }
        else if (verdict == Fine && m_data?.miniHeroID is { } id)
        {
            MiniHeroSys.Instance.SendNameChangeReq(name, id.guid, () => CloseSelf());
        }
    }
}
