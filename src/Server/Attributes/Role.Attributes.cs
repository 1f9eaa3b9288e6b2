namespace Server;

public sealed partial class Role
{
    /// <summary>The sum as the last action left it.</summary>
    private Attributes? _sum;

    /// <summary>The sum of what all features give. It follows the role's states by itself, and its changes are pushed.</summary>
    public Attributes Attributes
    {
        get
        {
            if (_sum == null)
            {
                Keep(World.Sum(this));
                return _sum!;
            }
            return World.Unsummed.Contains(this) || Unsure > 0 ? World.Sum(this) : _sum;
        }
    }

    /// <summary>Something that counts in the sum has changed and is no state of this role: a buff, a ride, the guild's halls.</summary>
    public void SumAnew()
    {
        if (_sum != null && !World.Unsummed.Contains(this))
        {
            World.Unsummed.Add(this);
        }
    }

    internal void SettleSum()
    {
        var (before, after) = (_sum!, World.Sum(this));
        Keep(after);
        if (after.Differences(before).Any())
        {
            World.Tell(new AttributesChanged(this, before, after));
        }
    }

    private void Keep(Attributes sum)
    {
        var before = _sum;
        _sum = sum;
        World.OnUndo(() => _sum = before);
    }
}
