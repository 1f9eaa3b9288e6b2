namespace Client;

/// <summary>The numbers of one creature: for each type of attribute a cell for each source that adds to it. Unwritten cells are 0.</summary>
public class ActorAttribute
{
    private const int TypeCount = CreatureAttributeType.TypeStore;
    private const int SlotCount = CreatureAttributeValueType.SvrTotal + 1;

    private readonly double[] _cells = new double[TypeCount * SlotCount];

    public void SetIntAttribute(int iAttrType, int iAttrSlot, int iValue) => SetDoubleAttribute(iAttrType, iAttrSlot, iValue);

    public void SetUIntAttribute(int iAttrType, int iAttrSlot, uint iValue) => SetDoubleAttribute(iAttrType, iAttrSlot, iValue);

    public void SetLongAttribute(int iAttrType, int iAttrSlot, long iValue) => SetDoubleAttribute(iAttrType, iAttrSlot, iValue);

    public void SetULongAttribute(int iAttrType, int iAttrSlot, ulong iValue) => SetDoubleAttribute(iAttrType, iAttrSlot, iValue);

    public void SetFloatAttribute(int iAttrType, int iAttrSlot, float iValue) => SetDoubleAttribute(iAttrType, iAttrSlot, iValue);

    public void SetDoubleAttribute(int iAttrType, int iAttrSlot, double iValue) => _cells[(iAttrType * SlotCount) + iAttrSlot] = iValue;

    public int GetIntAttribute(int iAttrType, int iAttrSlot) => (int)GetDoubleAttribute(iAttrType, iAttrSlot);

    public uint GetUIntAttribute(int iAttrType, int iAttrSlot) => (uint)GetDoubleAttribute(iAttrType, iAttrSlot);

    public long GetLongAttribute(int iAttrType, int iAttrSlot) => (long)GetDoubleAttribute(iAttrType, iAttrSlot);

    public ulong GetULongAttribute(int iAttrType, int iAttrSlot) => (ulong)GetDoubleAttribute(iAttrType, iAttrSlot);

    public float GetFloatAttribute(int iAttrType, int iAttrSlot) => (float)GetDoubleAttribute(iAttrType, iAttrSlot);

    public double GetDoubleAttribute(int iAttrType, int iAttrSlot) => _cells[(iAttrType * SlotCount) + iAttrSlot];
}
