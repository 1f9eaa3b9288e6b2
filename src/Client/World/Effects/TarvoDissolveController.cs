/*
 * Raises the material's "_Amount" each frame and starts again from 0 at 1.5; at the default speed
 * of 0.1 a round takes 15 seconds.
 */
namespace Client;

/// <summary>Lets its mesh crumble away, again and again.</summary>
public sealed class TarvoDissolveController : Component
{
    private const float Round = 1.5f;

    public float m_fDestruktionSpeed = 0.1f;

    private Material? m_Mat;
    private float m_fTime;

    protected override void OnStart() => m_Mat = Node.Get<Renderer>()?.Material;

    protected override void OnFrame()
    {
        m_fTime += Clock.Delta * m_fDestruktionSpeed;
        m_fTime = m_fTime >= Round ? 0 : m_fTime;
        m_Mat?.SetFloat("_Amount", m_fTime);
    }
}
