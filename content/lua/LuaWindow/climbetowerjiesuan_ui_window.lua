-- A floor of the tower is won; the state says which.

require("LevelPage")

climbetowerjiesuan_ui_window = class()

local Cells = 8

function climbetowerjiesuan_ui_window:Construct(window)
    self.window = window
end

function climbetowerjiesuan_ui_window:BaseInitWindow(open, state)
    local window, row = self.window, WrapSys.ClimbeTowerSys_GetTowerInfoByLayer(state)
    window:BaseIniwWindow(open, state)
    if open and row then
        local rewards = ClimbeTowerSys.wasFirst ~= false and LevelPage.Rewards(row.reward, "number") or {}
        self.floor = state
        WrapSys.AudioSys_StopMusic()
        WrapSys.AudioSys_PlayEffect("Music/music_victory")
        window:SetLabel(window:GetTrans("level_name"), row.name)
        window:SetActive("nothing", #rewards == 0)
        window:SetActive("btn_next", state < WrapSys.ClimbeTowerSys_GetTowerNum())
        LevelPage.ShowRewards(window, window:GetTrans("rewards"), rewards, Cells)
    end
end

function climbetowerjiesuan_ui_window:BaseHandleWidgetClick(button)
    if button.Name == "btn_next" or button.Name == "btn_leave" then
        WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.climbetowerjiesuan_ui_window, false, 0, "")
        if button.Name == "btn_next" then
            WrapSys.ClimbeTowerSys_TowerStart(self.floor + 1)
        else
            WrapSys.ClimbeTowerSys_LeftTower()
        end
    end
end

return climbetowerjiesuan_ui_window
