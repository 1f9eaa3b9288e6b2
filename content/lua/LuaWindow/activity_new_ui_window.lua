-- The live adverts, one at a time. Each row's param1 is the function that it leads to, and param2 its text.

activity_new_ui_window = require("ScriptWindow").Class()

local Folder = "/ActivityGuide/"

function activity_new_ui_window:InitParam(adverts)
    self.adverts = adverts or self.adverts
end

function activity_new_ui_window:Opened(state)
    self.index = state > 0 and WrapSys.ActivityGuideSys_GetCurShowIndex() or #self.adverts - 1
end

function activity_new_ui_window:Refresh()
    local window, count = self.window, #self.adverts
    self.index = self.index % count
    local row = self.adverts[self.index]
    window:SetTexture(window:GetTrans("poster"), WrapSys.DownloadTextureSys_GetTexture2DByID(row.bg_id, Folder), false)
    self:Label("advert", row.name)
    self:Label("about", LevelPage.Text(row.param2, row.param0))
    self:Label("count", count > 1 and self.index + 1 .. "/" .. count or "")
    window:SetActive("btn_before", count > 1)
    window:SetActive("btn_next", count > 1)
end

function activity_new_ui_window:Click(name)
    if name == "btn_before" or name == "btn_next" then
        self.index = self.index + (name == "btn_next" and 1 or -1)
        self:Refresh()
    elseif name == "btn_go" then
        WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.activity_new_ui_window, false, 0, "")
        WrapSys.OpenFunctionAdvanceSys_TryOpenWindowForFunctionId(self.adverts[self.index].param1, 0)
    end
end

return activity_new_ui_window
