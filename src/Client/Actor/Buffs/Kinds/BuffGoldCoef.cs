namespace Client;

/// <summary>More gold falls.</summary>
public sealed class BuffGoldCoef(ResBuff row) : BaseBuff(row)
{
    public override void Execute()
    {
        if (!m_buffState && Data is PlayerData player && Misc(1) > -1)
        {
            player.AddDropGoldCoef(Misc(1));
            Hold(() => player.AddDropGoldCoef((1 / (1 + Misc(1))) - 1));
        }
    }
}
