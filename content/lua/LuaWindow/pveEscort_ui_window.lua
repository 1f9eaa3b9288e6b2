-- What one's own escort pays. Accepting its task starts it.

pveEscort_ui_window = require("ScriptWindow").Class()

local Task = 438501

function pveEscort_ui_window:Refresh()
    local pay = WrapSys.PVEEscort_GetReward(Task)
    self.window:SetActive("pay", pay ~= nil)
    for i, reward in ipairs(pay and LevelPage.Rewards(pay.item, "num") or {}) do
        self.window:ShowCell(self.window:GetTrans("cell" .. i), reward.id, reward.count)
    end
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
