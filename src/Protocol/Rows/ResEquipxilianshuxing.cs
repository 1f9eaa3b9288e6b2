namespace tarvo_resource;

public partial class ResEquipxilianshuxing
{
    /// <summary>The power of so much of what polishing has brought.</summary>
    public int PowerOf(int value) => (int)(value * proportion);
}
