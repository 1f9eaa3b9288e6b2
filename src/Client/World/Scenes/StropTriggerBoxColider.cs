/*
 * Switches the hint effect and the collider of a zip line according to the level's current pass.
 * Until the first counted contact, OnFrame applies m_isActive while the level is in the box's own
 * pass. A contact counts only one pass later, and then shuts the box for good: with m_pass 2,
 * frames act in pass 2 and a contact in pass 3.
 */
namespace Client;

/// <summary>The box at the head of a zip line.</summary>
public sealed class StropTriggerBoxColider : Component
{
    public int m_pass, m_batch;
    public bool m_isActive;

    private CBaseGameType.state? m_state;
    private Node? m_fxTrans;

    /// <summary>How often it was entered.</summary>
    public int m_hasEnter { get; private set; }

    public void InitPara(int pass, int batch) => (m_pass, m_batch) = (pass, batch);

    protected override void OnStart()
    {
        Node.SetLayer(LayerConstants.Door, true);
        // Fetched once; later checks read the pass from this same object. If there is no
        // controller yet it stays null, and neither frames nor contacts do anything.
        m_state = SceneSys.Instance.curSceneController?.getCurrentState();
        m_fxTrans = Node.FindDeep("fx_huasuo_tishi");
    }

    protected override void OnFrame()
    {
        if (m_hasEnter == 0 && m_state?.m_pass == m_pass && m_pass != 1)
        {
            m_fxTrans?.SetActive(m_isActive);
            Node.Get<BoxCollider>()?.IsTrigger = m_isActive;
        }
    }

    protected override void OnContactBegin(Collider other)
    {
        if (m_state?.m_pass == m_pass + 1)
        {
            m_isActive = false;
            m_fxTrans?.SetActive(false);
            Node.Get<BoxCollider>()?.Enabled = false;
            // A count above 0 also stops OnFrame from showing the effect again.
            m_hasEnter++;
        }
    }
}
