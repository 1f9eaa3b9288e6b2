/*
 * Puts a named model on a stage in a window and lets the stage's camera draw it into the picture's
 * node. InitUtil3DView does this in one pass: it finds or makes the stage and the model, hides the
 * stage's other models, then Show scales the stage and starts the camera, and LetTurn sets up the
 * drag. Stage and models stay as child nodes and are found again by name, so the names given here
 * make the reuse work. Disabling hides the model and gives back the render texture, so
 * InitUtil3DView has to run again afterwards.
 */
namespace Client;

/// <summary>Shows any model by its name. Those that it has shown wait, hidden, to be shown again.</summary>
public sealed class Util3DView : Tarvo3DView
{
    private const float FartherBy = 100;

    private string m_path = "";
    private Node? m_gb;

    public void InitUtil3DView(Util3DInfo info)
    {
        if (info.m_rootTrans.FindDeep(info.m_textureName) is not { } picture)
        {
            Complain("No textureTrans!");
            return;
        }
        m_window = info.m_windowRoot;
        m_path = info.m_prefabName;
        m_texture = picture.GetOrAdd<TextureView>();
        m_rotationTrans = info.m_rootTrans;
        if ((m_rootTrans = m_rotationTrans.FindDeep(info.m_rootTransName) ?? MakeStage(info)) is not { } stage)
        {
            Complain("GetInstantiateAsset is null!");
            return;
        }
        // Stays off until LetTurn turns it on for this model; otherwise a model that must not turn
        // would inherit the drag of the one before.
        m_rotationTrans.Get<CDragRotate>()?.Enabled = false;
        if (stage.FindDeep("ModelRoot") is not { } spot)
        {
            Complain("No modelRootTrans!");
            return;
        }
        m_gb = spot.Find(m_path) ?? MakeModel(info);
        // A model that was just made isn't below spot yet, so this hides all the older ones; a
        // model that is reused stays the only active child.
        foreach (var other in spot.Children)
        {
            other.SetActive(other == m_gb);
        }
        stage.SetActive(m_gb != null);
        if (m_gb == null)
        {
            return;
        }
        m_gb.Name = m_path;
        m_gb.SetActive(true);
        // Searched for only while m_camera is empty: InitCameraTexture moves the camera off the
        // stage, where this search looks, and a second pass would add FartherBy again.
        if (m_camera == null && (m_camera = stage.FindDeep("ModelCamera")?.Get<Camera>()) != null)
        {
            m_camera.Far += FartherBy;
        }
        m_gb.SetParent(spot, false);
        m_gb.SetLocal(new(0, info.m_offsetY, info.m_offsetZ), Quaternion.Identity, Vector3.One);
        // Does no harm to a model shown before: a Root_node at height 2 with scale 2 goes to
        // height 1 with scale 1, and the next time it is divided by 1.
        PutOnStage(m_gb);
        m_modelTrans = m_gb;
        if (m_window == null)
        {
            Complain("No m_window!");
            return;
        }
        Show(info, stage, spot);
        LetTurn(info.m_isRotation, picture);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        m_gb?.SetActive(false);
    }

    private static void Complain(string what) => Log.Error("Util3DView.InitUtil3DView: " + what);

    private static Node? MakeStage(Util3DInfo info)
    {
        if (ResourceMgr.GetInstantiateAsset(RessType.RT_UIItem, info.m_rootTransName, overrideUseableFunc: _ => false) is not Node stage)
        {
            return null;
        }
        stage.Name = info.m_rootTransName;
        stage.SetParent(info.m_rootTrans, false);
        (info.m_rootTrans.LocalPosition, info.m_rootTrans.LocalScale) = (default, Vector3.One);
        return stage;
    }

    private static Node? MakeModel(Util3DInfo info)
    {
        var name = QualitySys.Instance.ModifyUIResourcePathByQualitySet(QualityType.UIQuality, info.m_prefabRessType, info.m_prefabName, true);
        // Cuts a full asset path down to the part from "Prefab" on: "Assets/Res/Prefab/Npc/a"
        // becomes "Prefab/Npc/a". A name without "Assets" stays whole.
        if (name.Contains("Assets") && name.IndexOf("Prefab", StringComparison.Ordinal) is >= 0 and var start)
        {
            name = name[start..];
        }
        var model = ResourceMgr.GetInstantiateAsset(info.m_prefabRessType, name, overrideUseableFunc: _ => false) as Node;
        // The animator goes by the plain name asked for, not by the quality variant:
        // "Monster/wolf" gives "wolf". A name without a folder gets no animator set up here.
        if (info.m_prefabName.LastIndexOf('/') is >= 0 and var slash)
        {
            TarvoUITools.InitMonsterAnimator(model, info.m_prefabName[(slash + 1)..], PlayerAnimatorType.All);
        }
        return model;
    }

    private void Show(Util3DInfo info, Node stage, Node spot)
    {
        WindowRoot.SetLayer(stage, m_window!.Node.Layer);
        // The camera leaves the stage at its plain size, so that only the model grows.
        var metre = TarvoWindowMgr.Instance!.GetScreenHeight() / 2;
        // With a screen height of 1080 and an m_scale of 1.5, the stage has scale 540 while the
        // camera is moved out and 810 afterwards.
        stage.LocalScale = new(metre);
        InitCameraTexture(true);
        stage.LocalScale = new(metre * info.m_scale);
        var scaler = stage.Get<TarvoParticleScaler>();
        TimerSys.Instance.AddFrameEvtByLeftFrame(
            () =>
            {
                if (scaler != null)
                {
                    scaler.ScaleParticles(info.m_scale);
                }
            },
            1);
        spot.LocalAngles = new(0, info.m_yRotation, 0);
        foreach (var renderer in m_gb!.GetAllBelow<Renderer>())
        {
            if (renderer.Node.Tag == nameof(ShaderController) || renderer.SharedMaterials.FirstOrDefault()?.Shader.Contains("VeryHigh") == true)
            {
                renderer.Node.GetOrAdd<ShaderController>();
            }
        }
    }

    private void LetTurn(bool turns, Node picture)
    {
        picture.Get<Collider>()?.Enabled = turns;
        if (turns)
        {
            var drag = m_rotationTrans!.GetOrAdd<CDragRotate>();
            drag.Enabled = true;
            drag.Init(m_gb, WindowCamera, false, Sex.None, false, picture, "idle");
            Array.ForEach(["upgrade", "skill01", "skill02", "attack"], drag.AddRandomAnim);
        }
    }
}
