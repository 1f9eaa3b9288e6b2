/*
 * Builds a list of sprite names on enabling, steps through it by time in OnFrame, and puts the
 * first name back on disabling. Without a sprite it switches itself off.
 */
namespace Client;

/// <summary>Shows the sprites "name", "name_1", "name_2"… in turn.</summary>
public sealed class FrameAnimationSerial : Component
{
    public float m_timeInterval;

    private readonly List<string> m_names = [];
    private Sprite? m_sprite;
    private int m_index;
    private float m_time;

    protected override void OnEnabled()
    {
        m_names.Clear();
        if ((m_sprite = Node.Get<Sprite>()) == null)
        {
            Enabled = false;
            return;
        }
        var first = m_sprite.SpriteName;
        // With "fire", "fire_1" and "fire_2" in the atlas the search stops at "fire_3"; a gap in
        // the numbers ends it too.
        for (var name = first; name.Length > 0 && (name == first || m_sprite.Atlas?.Has(name) == true); name = $"{first}_{m_names.Count}")
        {
            m_names.Add(name);
        }
    }

    protected override void OnStart() => (m_index, m_time) = (0, 0);

    protected override void OnFrame()
    {
        if (m_names.Count > 0 && (m_time += Clock.Delta) >= m_timeInterval)
        {
            m_index = m_index >= m_names.Count ? 0 : m_index;
            (m_sprite!.SpriteName, m_time) = (m_names[m_index++], 0);
        }
    }

    protected override void OnDisabled()
    {
        // OnEnabled takes the shown name as the base, so a leftover "fire_2" would make it look
        // for "fire_2_1".
        if (m_sprite != null && m_names.Count > 0)
        {
            m_sprite.SpriteName = m_names[0];
        }
    }
}
