-- What one's own escort pays. Accepting its task starts it.

pveEscort_ui_window = require("ScriptWindow").Class()

local Task, Cells = 438501, 2

function pveEscort_ui_window:Refresh()
    local pay = WrapSys.PVEEscort_GetReward(Task)
    self.window:SetActive("pay", pay ~= nil)
    LevelPage.ShowRewards(self.window, self.window:GetTrans("pay"), pay and LevelPage.Rewards(pay.item, "num") or {}, Cells)
end

function pveEscort_ui_window:Click(name)
    if name == "btn_begin" then
        self:Close()
        WrapSys.MutexSys_ResolveSysMutex(MutexFlag.PVEEscort, function()
            WrapSys.TaskSys_SendTaskAcceptReq(Task)
        end)
    end
end

return pveEscort_ui_window
