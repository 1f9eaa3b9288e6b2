namespace Client;

/// <summary>What a figure on a stage holds and wears.</summary>
public sealed partial class Player3DView
{
    private const int EffectQueue = 5;

    /// <param name="scale">In thousandths, for a woman's hand.</param>
    public static void InitWeapon(string weaponName, Node player, string Nodename, Scale? scale, Sex sex, bool m_isAddWeaponAnim) =>
        FetchGear(RessType.RT_Weanpon, weaponName, player, weapon =>
        {
            if (weapon == null)
            {
                Log.Info("instanceWarning is null");
                return;
            }
            DrawAbovePanel(weapon);
            _ = weapon.GetBelow<Animator>() != null ? weapon.GetOrAdd<WeaponController>() : (Component)weapon.GetOrAdd<AttackCollision>();
            weapon.GetOrAdd<ShaderController>();
            if (Attach(weapon, player.FindDeep(Nodename))?.Parent is not { } hand)
            {
                return;
            }
            if (Own(sex) == Sex.Female && scale is { X: not 0, Y: not 0, Z: not 0 })
            {
                hand.LocalScale *= scale.ToVector3() / 1000;
            }
            var animator = Animate(player, TarvoTools.GetWeaponCtrlName(m_isAddWeaponAnim ? weaponName : "idle", sex));
            if (!m_isAddWeaponAnim)
            {
                animator?.Play(weaponName.Split('_')[0] + "_idle");
            }
            WindowRoot.SetLayer(weapon, player.Layer);
        });

    public static void InitWing(ResWing rw, Node player, string Nodename, Sex sex) => FetchGear(RessType.RT_Wing, rw.Model, player, made =>
    {
        if (Attach(made, player.FindDeep(Nodename)) is not { } wing)
        {
            return;
        }
        var isFemale = Own(sex) == Sex.Female;
        wing.SetLocal(new(rw.OffX, rw.OffY, rw.OffZ), Geometry.Rotation(new Vector3(rw.PosX, rw.PosY, rw.PosZ)), new(isFemale ? rw.FemaleScale : rw.maleScale));
        wing.Get<Animator>()?.Play(isFemale ? "female_idle" : "male_idle");
        WindowRoot.SetLayer(wing, player.Layer);
    });

    public static void ShowSuitFx(Node parent, ResEquipSuitBuff? suitBuff)
    {
        foreach (var effect in suitBuff is { ID: not 0, addbuff: not 0 } ? new CBuff(suitBuff.addbuff).m_buffParticleList : [])
        {
            if (!string.IsNullOrEmpty(effect.m_boneName) && parent.FindDeep(effect.m_boneName) is { } bone)
            {
                DrawAbovePanel(Attach(Make(RessType.RT_SkillItem, effect.m_name), bone));
            }
        }
    }

    public void AddHaloFx(Node parentTrans, string mHaloEffect, float scale)
    {
        if (Attach(Make(RessType.RT_SkillItem, mHaloEffect), parentTrans) is { } halo)
        {
            DrawAbovePanel(halo);
            WindowRoot.AutoSizeParticle(halo, scale);
            WindowRoot.SetLayer(halo, Node.Layer);
        }
    }

    private static void FetchGear(RessType kind, string name, Node player, Action<Node?> done) =>
        Fetch(GameActorManager.ThisInstance.OtherInstancePool, ResourceMgr.GetRessTypePath(kind, name), () => !player.IsDestroyed && player.OwnActive, done);

    /// <summary>Never one that another stage has hidden.</summary>
    private static Node? Make(RessType kind, string name, RessStorgeType storeType = RessStorgeType.RST_Never) =>
        ResourceMgr.GetInstantiateAsset(kind, name, storeType, overrideUseableFunc: _ => false) as Node;

    /// <summary>A thing without a place to hang on is destroyed.</summary>
    private static Node? Attach(Node? thing, Node? mount)
    {
        if (thing == null || mount == null)
        {
            thing?.Destroy();
            return null;
        }
        thing.SetParent(mount, false);
        thing.SetLocal(default, Quaternion.Identity, Vector3.One);
        thing.SetActive(true);
        return thing;
    }

    private static void DrawAbovePanel(Node? thing) => thing?.GetAllBelow<ParticleSystem>(withInactive: true)
        .ForEach(sparks => sparks.Node.GetOrAdd<TarvoRenderQueueController>().m_rendererQueue = EffectQueue);

    private static Animator? Animate(Node model, string controller)
    {
        var animator = model.Get<Animator>();
        animator?.Culling = AnimatorCulling.Always;
        TarvoTools.ReplaceAnimator(animator, TarvoTools.MovesOf(ResourceMgr.InitAsset(RessType.RT_WeanponController, controller)));
        return animator;
    }
}
