namespace Client;

/// <summary>The hero's face, name, level and health on the main screen.</summary>
public sealed class PrimaryPlayerModule : ModuleRoot
{
    private const float LowHealth = 0.3f;

    protected override void CreateModule()
    {
        EventSys.Instance.AddHandler(EEventType.UI_Msg_UpdatePlayerHP, (_, rid, ratio) =>
        {
            if (rid is long id && id == CAccMgr.Instance.RID && ratio is float share)
            {
                UpdatePlayerHP(share);
            }
        });
        EventSys.Instance.AddHandler(EEventType.PlayerLevelUp, (_, _, _) => InitHead());
        EventSys.Instance.AddHandler(EEventType.UI_Msg_RefreshHeadIcon, (_, _, _) => InitHead());
        EventSys.Instance.AddHandler(EEventType.PlayerInSceneOver, (_, _, _) => InitHead());
    }

    protected override void InitModule(bool isOpen, int state)
    {
        if (isOpen)
        {
            InitHead();
        }
    }

    private void InitHead()
    {
        var hero = ActorManager.Instance?.GetHeroActor();
        SetSprite(GetTrans("heroIocn"), HeadOf(hero?.attributeComponent.scenePlayerData?.m_avatar ?? 0));
        SetLabel(GetTrans("lv_label"), CAccMgr.Instance.Level);
        SetLabel(GetTrans("heroname"), CAccMgr.Instance.Name);
        UpdatePlayerHP(hero?.attributeComponent.HPRatio ?? 1);
    }

    /// <summary>A scratched hero never shows 100, and a living one never 0.</summary>
    private void UpdatePlayerHP(float ratio)
    {
        SetFillSprite(GetTrans("HPValue"), ratio);
        var share = Math.Clamp(ratio, 0, 1);
        var percent = share is > 0.99f and < 1 ? 99 : (int)MathF.Ceiling(share * 100);
        SetLabel(GetTrans("HPnum"), percent + "%");
        SetActive(GetTrans("Residualblood"), ratio <= LowHealth);
    }

    private static string HeadOf(int avatar)
    {
        const int FirstOfMen = 101, FirstOfWomen = 201;
        var row = TableLoader.Instance.Find<tarvo_resource.ResAvatar>(avatar)
            ?? TableLoader.Instance.Find<tarvo_resource.ResAvatar>(CAccMgr.Instance.Sex == Sex.Female ? FirstOfWomen : FirstOfMen);
        return row?.head1 ?? "";
    }
}
