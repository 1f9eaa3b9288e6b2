namespace Client;

/// <summary>Costumes.</summary>
public static partial class WrapSys
{
    public static ResAvatar? CClothesSys_getClothesItem(int model) => CClothesSys.Instance.getClothesItem(model);
}
