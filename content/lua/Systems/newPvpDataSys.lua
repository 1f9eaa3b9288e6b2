-- The way to the titles' page of the hero's window.

newPvpDataSys = {}

function newPvpDataSys.OpenTitleEnterWindow()
    WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.title_enter_ui_window, true, 0, "")
end
