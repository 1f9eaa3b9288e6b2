namespace Client;

/// <summary>Shows a weapon in a window.</summary>
[Pending]
public sealed class Weapon3DView : Tarvo3DView
{
    public static Weapon3DView AddTo(Node trans) => trans.GetOrAdd<Weapon3DView>();

    public void InitHolyWeapon(string model, WindowRoot windowRoot, Node? textureTrans, Node? rotationTrans, float scale) { }
}
