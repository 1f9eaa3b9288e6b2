namespace Client;

/// <summary>Hands clicks on the models below it to their controllers.</summary>
public sealed class ClickRoot : BaseUI
{
    public override void HandleWidgetClick(Node obj)
    {
        if (!WindowRoot.CheckNeedClickBtn() && CheckCanClick())
        {
            obj.Get<ActorController>()?.HandleClick();
        }
    }

    /// <summary>In some battles figures are no buttons.</summary>
    public static bool CheckCanClick() => MapMgr.Instance.CurrentMapType is not (enPworldMapType.enPworldMapType_Jingzhou
        or enPworldMapType.enPworldMapType_SingleHorseRace or enPworldMapType.enPworldMapType_SingleJingZhou);
}
