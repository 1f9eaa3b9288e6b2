namespace Client;

public static partial class WrapSys
{
    public static void OneKeyToCollect() => TaskCollectionSys.Instance.OneKeyToCollect();
}
