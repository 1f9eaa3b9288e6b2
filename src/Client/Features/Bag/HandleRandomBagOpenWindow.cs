namespace Client;

/// <summary>Opens several surprise bags at once, or uses several letters of pardon.</summary>
[ScriptVisible]
public sealed class HandleRandomBagOpenWindow : ItemCountWindow
{
    private Action? m_sucAC, m_failAC;

    private protected override EnumUITempData HandOver => EnumUITempData.ETD_OpenRandomBagID;

    /// <summary>The actions hear how the use of a letter has ended.</summary>
    public static void OpenRandomBagOpenWindow(Action? sucAC, Action? failAC, int itemId) => Ask(itemId, new(sucAC, failAC));

    public static void OpenRandomBagOpenWindow(int itemId, LuaFunction? luaSucFunc, LuaFunction? luaFailFunc) => Ask(itemId, new(luaSucFunc, luaFailFunc));

    public override void InitParams(object? parameters)
    {
        if (parameters is ActionList actions)
        {
            (m_sucAC, m_failAC) = (actions.sucac, actions.failac);
        }
    }

    protected override void Closed(int state) => m_sucAC = m_failAC = null;

    private protected override void Confirm(ResItem item)
    {
        if (item.Kind == ITEM_TYPE.TYPE_EvilChange)
        {
            Bag.UseItem(item.ID, m_sucAC, m_chooseNum, m_failAC);
        }
        else
        {
            Bag.OnOpenRandomBagReq(item.ID, m_chooseNum);
        }
    }

    private static void Ask(int itemId, ActionList actions)
    {
        UITempDataPool.InsetData(EnumUITempData.ETD_OpenRandomBagID, itemId);
        OpenWindow(TarvoWindowEnum.shiyong_tips_ui_window, 0, actions);
    }

    public sealed record ActionList(Action? sucac, Action? failac)
    {
        public ActionList(LuaFunction? success, LuaFunction? failure) : this(Calling(success), Calling(failure)) { }

        private static Action? Calling(LuaFunction? function) => function == null ? null : () => function.Call();
    }
}
