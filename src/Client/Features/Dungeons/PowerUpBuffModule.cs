namespace Client;

/// <summary>The buttons of the main screen for what a level sells.</summary>
public sealed class PowerUpBuffModule : ModuleRoot
{
    private const int Buttons = 3, ExperienceButtons = 2, NoMoreText = 1265;
    private const string Button = "powerup";

    private static ScenePowerUpComponent Shop => SceneSys.Instance.PowerUpComponent;

    private static bool IsExperienceOver => OnlineFuBenSys.Instance.CurrentMode == OnlineFuBenSys.ThousandKills && DailySys.Instance.CheckFinishQianrenzhan();

    public override void Click(Node obj)
    {
        var index = obj.Name.StartsWith(Button, StringComparison.Ordinal) ? obj.Name[^1] - '1' : -1;
        if (index is >= 0 and < ExperienceButtons && IsExperienceOver)
        {
            ShowTips(NoMoreText);
        }
        else if (Shop.m_powerups.ElementAtOrDefault(index) is { } row)
        {
            OpenWindow(TarvoWindowEnum.PowerUpBuff_ui_window, parameters: row);
        }
    }

    protected override void CreateModule() => EventSys.Instance.AddHandler(Event.PowerUpBuffUpdated, Refresh);

    protected override void InitModule(bool isOpen, int state)
    {
        if (isOpen)
        {
            Refresh();
        }
    }

    private void Refresh()
    {
        for (var i = 0; i < Buttons; i++)
        {
            var (button, row) = (GetTrans(Button + (i + 1)), Shop.m_powerups.ElementAtOrDefault(i));
            SetActive(button, row != null);
            if (row == null)
            {
                continue;
            }
            var (isForExperience, hasOffer) = (i < ExperienceButtons,
                row.bufferShop.Exists(group => Shop.GetTimesBuffBought(group) < Shop.BuffCountInGroup(group)));
            var isOver = isForExperience && IsExperienceOver;
            var bonus = isForExperience && OnlineFuBenSys.Instance.CurrentMode is OnlineFuBenSys.ThousandKills or OnlineFuBenSys.Trial
                ? row.bufferShop.Sum(group => Shop.m_currentAddedBuff.GetValueOrDefault(group)?.effectmiscValue.ElementAtOrDefault(1) ?? 0) / 10 : 0;
            SetLabel(GetTrans(button, "name"), bonus < 1 ? row.title : TextData.GetText(row.aftertitle, bonus + "%"));
            SetSprite(GetTrans(button, "icon"), row.icon);
            SetGray(button, isOver, false);
            SetActive(GetTrans(button, "fx_jiacheng_huang"), isForExperience ? !isOver : hasOffer);
            SetActive(GetTrans(button, "redPoint"), hasOffer && !isOver);
        }
    }
}
