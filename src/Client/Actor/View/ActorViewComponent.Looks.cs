namespace Client;

/// <summary>Other clothes: the skeleton with its animations stays, the meshes come from another model.</summary>
public partial class ActorViewComponent
{
    private const string Body = "MeshRenderer";
    private const string BodyEffect = "MeshRendererFX";

    public static SkinnedRenderer? GetPlayerSkinnedMeshRenderer(Node? trans) => Part(trans, Body)?.Get<SkinnedRenderer>();

    /// <summary>Dresses the model in the meshes of another.</summary>
    public void ChangePlayerMeshRender(Node? go)
    {
        if (go == null || m_playerTrans is not { } model
            || GetPlayerSkinnedMeshRenderer(model) is not { } target || GetPlayerSkinnedMeshRenderer(go) is not { } source)
        {
            return;
        }
        go.LocalScale = System.Numerics.Vector3.One;
        Wear(target, source);
        WearEffect(model, target, go);
        foreach (var shader in model.GetAllBelow<ShaderController>(withInactive: true))
        {
            shader.LoadMeshInfo();
        }
    }

    private void HandleChangeAvatarEvent(ChangeAvatarEvent evt)
    {
        var owner = GetOwner();
        var wanted = owner.m_IsHero && evt.isAvatarHide && !evt.isChangeNewSuit && owner.attributeComponent.scenePlayerData != null
            ? CClothesSys.Instance.getCurSuitAvatarId()
            : evt.newAvatarId;
        if (wanted != owner.m_CurrentPrefabID)
        {
            GameActorManager.ThisInstance.ChangePlayerModel(owner, (uint)wanted);
        }
    }

    private void HandleChangeModelEvent(ChangeModelEvent evt)
    {
        var owner = GetOwner();
        if (owner.NameObjectStatus != evt.m_isToNameObject)
        {
            owner.NameObjectStatus = evt.m_isToNameObject;
            GameActorManager.ThisInstance.ChangeActorPrefabModel(owner);
        }
    }

    private void Wear(SkinnedRenderer target, SkinnedRenderer source)
    {
        (target.Mesh, target.SharedMaterials) = (source.Mesh, source.SharedMaterials);
        target.Bones = Array.ConvertAll(source.Bones, bone =>
        {
            if (bone == null || m_playerTrans!.FindDeep(bone.Name) is not { } own)
            {
                return null;
            }
            (own.LocalScale, own.LocalPosition) = (bone.LocalScale, bone.LocalPosition);
            return own;
        });
    }

    /// <summary>Some clothes have a second mesh, for what glows on them.</summary>
    private void WearEffect(Node model, SkinnedRenderer body, Node go)
    {
        var own = Part(model, BodyEffect);
        if (Part(go, BodyEffect) is not { } wanted || wanted.Get<SkinnedRenderer>() is not { } source)
        {
            own?.SetActive(false);
            return;
        }
        own ??= new(BodyEffect, body.Node.Parent) { Layer = body.Node.Layer };
        (own.LocalPosition, own.LocalRotation, own.LocalScale) = (wanted.LocalPosition, wanted.LocalRotation, wanted.LocalScale);
        own.SetActive(true);
        Wear(own.GetOrAdd<SkinnedRenderer>(), source);
    }
}
