namespace Client;

/// <summary>What the wardrobe does to camera, scene and hero, and how all of it is undone.</summary>
public sealed partial class ShizhuangMainWindow
{
    private const int CameraPlaceText = 2612241, CameraAnglesText = 2612242, HaloKeys = 9;
    internal const string HaloKey = "fx_shenqi";
    private const float WayBackSeconds = 3;

    /// <summary>No monsters, pets, effects or names.</summary>
    private const int ShownLayers = 1 << LayerConstants.Default | 1 << LayerConstants.TransparentFX | 1 << LayerConstants.IgnoreRaycast
        | 1 << LayerConstants.Water
        | 1 << LayerConstants.UI | 1 << LayerConstants.Player | 1 << LayerConstants.Item | 1 << LayerConstants.Ground | 1 << LayerConstants.Building
        | 1 << LayerConstants.Weapon | 1 << LayerConstants.SkillCaster | 1 << LayerConstants.OnlineEnemy | 1 << LayerConstants.NoneIngore
        | 1 << LayerConstants.Door | 1 << LayerConstants.SkillBlock | 1 << LayerConstants.SafeArea;

    private bool isMovedMainCamera;

    /// <summary>The scene is not taken over yet.</summary>
    private bool clampVisualType = true;
    private VisualType curVisualType;
    private int _layersBefore;

    /// <summary>Wherever the sun stands, the hero is seen from his bright side.</summary>
    private Node? _lamp;

    /// <summary>The clothes that go with the fewest stars of what is worn.</summary>
    public static int getCurSuitAvatarId(int mStar, Sex sex) => CClothesSys.Instance.getCurSuitAvatarId(mStar, 0, sex);

    /// <summary>Lets the hero try on a look: that of a suit or calling, or a costume of any kind.</summary>
    public void ChangPlayerClothes(int clothesId, AvatarStatusChangeEvent.ChangeType type = AvatarStatusChangeEvent.ChangeType.AvatarId, bool isHide = false)
    {
        var costume = Fashion.GetFashionStateByID(clothesId);
        switch (costume?.mFashionType)
        {
            case Client.FashionState.FashionType.Weapon when int.TryParse(costume.avatar.prefeb, out var piece):
                refreshWeapon(piece, 1);
                break;
            case Client.FashionState.FashionType.Shenqi:
                FashionSys.ShowHeroShenqiFashion(clothesId);
                break;
            case Client.FashionState.FashionType.Avatar or null:
                Hero?.SendActorComponentEvent(
                    type == AvatarStatusChangeEvent.ChangeType.AvatarHide ? new AvatarStatusChangeEvent(isHide, 0, type, false)
                        : new(false, FashionSys.OnHero(clothesId), type, true));
                break;
        }
    }

    /// <summary>Lets him hold a weapon as it looks in one of the five sections of stars.</summary>
    public void refreshWeapon(int mCurWeaponID, int mCurWeaponStar) =>
        Hero?.SendActorComponentEvent(new ActorChangeAnyWeaponEvent(new() { weapon = mCurWeaponID, main_weapon_star = mCurWeaponStar }));

    /// <summary>Hides the whole window, for a picture of the hero.</summary>
    public void ScreenShotEnable(bool bEnable)
    {
        HUDRetIconVisible(false);
        GameRoot.m_screenShotMode = bEnable;
        SetActive("animation_ui_root", !bEnable);
    }

    /// <summary>The way back from there shows for a moment.</summary>
    public void HUDRetIconVisible(bool bVisible)
    {
        CancelCalls(nameof(SetIconVisible));
        SetActive("btn_ret", bVisible);
        if (bVisible)
        {
            CallLater(nameof(SetIconVisible), WayBackSeconds);
        }
    }

    public void SetIconVisible() => HUDRetIconVisible(false);

    /// <summary>Gives back camera and scene, and dresses the hero in what he really wears.</summary>
    public void OnBtnReturnClicked()
    {
        if (clampVisualType)
        {
            return;
        }
        clampVisualType = true;
        _lamp?.Destroy();
        // A camera that has not turned yet has nowhere to go back to.
        (FollowCamera.m_VisualType, FollowCamera.recoverFollowCamera) = (curVisualType, !FollowCamera.saveOriginCameraPara);
        FollowCamera.saveOriginCameraPara = false;
        FollowCamera.SetCullingMask(_layersBefore);
        FollowCamera.ProccessEmptyLayer(true);
        GameActorManager.ThisInstance.LeaveHeroAlone(false);
        RemoveHalos();
        Hero?.viewComponent.RefreshHalo();
        mCurSuit = EquipSys.Instance.GetEquipedMinStar(true, null);
        ChangPlayerClothes(Fashion.curWearFashionID != 0 ? Fashion.curWearFashionID : getCurSuitAvatarId(mCurSuit, CAccMgr.Instance.Sex));
        Hero?.GetActorComponent<ActorWeaponControllerComponent>()?.ReturToWeapon();
        if (Fashion.curWearShenqiFashionID != 0)
        {
            FashionSys.ShowHeroShenqiFashion(Fashion.curWearShenqiFashionID);
        }
        else
        {
            Fashion.DemountHeroShenqiFashion();
        }
        SetActive(m_weapon_tip, false);
        EventSys.Instance.AddEventNow(Event.SetBlurBlackState, true);
    }

    private static void RemoveHalos()
    {
        for (var i = 0; i < HaloKeys; i++)
        {
            Hero?.SendActorComponentEvent(new RemoveFxEvent(HaloKey + i));
        }
    }

    private static Vector3 VectorOf(int text) =>
        TextData.GetText(text).Split(',').Select(part => float.TryParse(part, CultureInfo.InvariantCulture, out var number) ? number : 0)
            .ToArray() is [var x, var y, var z]
            ? new(x, y, z) : default;

    /// <summary>Makes room beside the hero. False without a camera.</summary>
    private bool MoveMainCamera()
    {
        if (!isMovedMainCamera && GetMainCamera()?.Node is { } camera)
        {
            (camera.LocalPosition, camera.LocalAngles, isMovedMainCamera) = (VectorOf(CameraPlaceText), VectorOf(CameraAnglesText), true);
        }
        return isMovedMainCamera;
    }

    private void TakeOverScene()
    {
        if (clampVisualType)
        {
            (clampVisualType, curVisualType, _layersBefore) = (false, FollowCamera.m_VisualType, FollowCamera.m_Camera?.LayerMask ?? 0);
            // While it still glides back, the camera remembers where it belongs.
            (FollowCamera.m_VisualType, FollowCamera.saveOriginCameraPara) = (VisualType.LockWaiguanVisual, !FollowCamera.recoverFollowCamera);
            FollowCamera.recoverFollowCamera = false;
            _lamp = new("lamp", FollowCamera.m_Camera?.Node) { LocalPosition = new(-1, 1.5f, 0) };
            var light = _lamp.Add<Light>();
            (light.Kind, light.Range, light.Intensity, light.LayerMask) = (LightKind.Point, 14, 0.9f, Graphics.FigureLayers);
        }
        MountSys.Instance.ChangeRideState(false, true, null);
        GameActorManager.ThisInstance.LeaveHeroAlone(true);
        FollowCamera.SetCullingMask(ShownLayers & _layersBefore);
        FollowCamera.ProccessEmptyLayer(true);
    }

    private void GiveBackScene()
    {
        if (isMovedMainCamera)
        {
            isMovedMainCamera = false;
            GetMainCamera()?.Node.SetLocal(default, Quaternion.Identity, Vector3.One);
            ScreenShotEnable(false);
        }
        OnBtnReturnClicked();
    }
}
