/*
 * Puts the speakers on stage for the talk window. PlayAnimationIn calls InitPlayer or InitMonster,
 * by m_nowSpeaking, before a newcomer's line is typed; InitMonster also leaves m_modelName, which
 * BeginTypeWriter needs for the name label and for #BossName#. HandleAnchorInMainCity runs at each
 * opening, once the base window is open, and ties the panels to the window's camera in the main
 * city alone.
 */
namespace Client;

/// <summary>The two figures, and where they stand.</summary>
public partial class HandlePlotWindow
{
    public static void ScaleParticle(Node gb) => AutoSizeParticle(gb, gb.WorldScale.X);

    public void InitMonster()
    {
        // The speaker's number is looked up as an NPC first, whose monsterID then gives the
        // figure; with no such NPC the number itself is taken for a monster's ID. The NPC's name
        // wins over the monster's.
        var npc = TableLoader.Instance.Find<ResNPC>(m_nowSpeaking);
        m_monster = TableLoader.Instance.Find<ResMonster>(npc?.monsterID ?? m_nowSpeaking);
        m_modelName = npc?.name ?? m_monster?.name ?? "";
        SetActive("card3dview", m_monster != null);
        if (m_monster != null && GetTrans("card3dview") is { } stage && !TalkStage.Show(this, stage, m_monster))
        {
            Log.Error("realmodel is null!");
        }
    }

    public void InitPlayer()
    {
        if (GetTrans("player3dView")?.GetOrAdd<Player3DView>() is not { } view)
        {
            return;
        }
        // Without a hero actor the male figure is shown.
        var sex = ActorManager.Instance.GetHeroActor()?.attributeComponent.sex ?? Sex.Male;
        var (height, scale) = sex == Sex.Female ? (-1.11f, 1.6f) : (-0.9f, 1.5f);
        (view.m_playerLocalPos, view.m_localEuler, view.m_isAddWeaponAnim) = (new(0, height, 0), new(0, -8.899994f, 0), false);
        view.UITexture = GetTrans("playerTexture")?.GetOrAdd<TextureView>();
        var gear = EquipSys.Instance;
        view.InitPlayer(
            gear.GetMainWeapon(WeaponSwapType.Normal), FashionSys.Instance.getCurClothesModelName(), sex, RessStorgeType.RST_Never,
            gear.GetSelfEquipSuitBuffItem(null), this, false, 0, scale, gear.GetEquipedMainWeaponStar(), "");
    }

    public void HandleAnchorInMainCity()
    {
        if (GameStateMgr.Instance.GetCurStateType() == EGameStateType.MainCityState)
        {
            ManuallySetUIAnchor("dialog0", "left");
            ManuallySetUIAnchor("dialog1", "right");
            ManuallySetUIAnchor("dialog1", "left");
            Bind(GetTrans("bottom"));
        }
    }

    public void ManuallySetUIAnchor(string parentTransName, string uiAnchorTransName) => Bind(TryGetTrans(parentTransName, uiAnchorTransName));

    private void Bind(Node? node)
    {
        if (node?.Get<CornerAnchor>() is { } anchor)
        {
            // An anchor that already has a camera keeps it.
            anchor.camera ??= m_cameraStruct?.m_camera;
            anchor.Enabled = true;
            anchor.UpdateNow();
        }
    }
}
