namespace Client;

/// <summary>Shows a piece of equipment on its own in a window: a weapon, or wings.</summary>
[ScriptVisible]
public abstract class Piece3DView : Tarvo3DView
{
    protected const string StageCamera = "cardModelCamera";

    /// <summary>The model that was asked for last.</summary>
    public string m_path { get; protected set; } = "";

    protected override void OnDisabled()
    {
        base.OnDisabled();
        m_path = "";
    }

    /// <summary>Never one that another stage has hidden.</summary>
    protected static Node? Make(RessType kind, string name) =>
        ResourceMgr.GetInstantiateAsset(kind, name, RessStorgeType.RST_Never, overrideUseableFunc: _ => false) as Node;

    /// <summary>Puts the model on the stage, in the place of the last.</summary>
    /// <returns>Null if there is no such model or no stage.</returns>
    protected Node? Stage(RessType kind, string name, string shaded, float scale, Vector3 offset, Vector3 rotate, bool enablePostprocess)
    {
        var variant = QualitySys.Instance.ModifyUIResourcePathByQualitySet(QualityType.UIQuality, kind, name, true);
        if (Make(kind, variant) is not { } model)
        {
            Log.Error("monsterModel is null , modifyResName : = " + variant);
            return null;
        }
        TarvoUITools.InitMonsterAnimator(model, name, PlayerAnimatorType.All);
        if (model.Get<Animator>() is { } animator)
        {
            (animator.Culling, animator.RootMotion) = (AnimatorCulling.Always, false);
        }
        model.FindDeep(shaded)?.GetOrAdd<ShaderController>();
        PutOnStage(model);
        if (m_rootTrans?.FindDeep("cardModelRoot") is not { } spot)
        {
            model.Destroy();
            return null;
        }
        Array.ForEach([.. spot.Children], old => old.DestroyNow());
        (m_modelTrans, model.Name) = (model, "CarRealModle");
        model.SetActive(true);
        model.SetParent(spot, false);
        model.SetLocal(offset, Geometry.Rotation(rotate), new(scale));
        m_camera ??= m_rootTrans.FindDeep(StageCamera)?.Get<Camera>();
        WindowRoot.SetLayer(m_rootTrans, m_window!.Node.Layer);
        InitCameraTexture(enablePostprocess);
        return model;
    }
}
