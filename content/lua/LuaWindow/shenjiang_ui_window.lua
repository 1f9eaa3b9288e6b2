-- The way to the last terrace: whether he is there, who has met him, and what he leaves.

shenjiang_ui_window = require("ScriptWindow").Class()

local Text, Cells, Pause, BoundDiamonds = LevelPage.Text, 3, 5, 100030

function shenjiang_ui_window:Opened()
    self.status, self.asked = nil, 0
    self:Repeat(1)
end

function shenjiang_ui_window:Ask()
    self.asked = WrapSys.TimerSys_GetCurrentDateTime()
    ShenjiangSys.AskStatus(function(status)
        self.status = status
        self:Show()
    end)
end

function shenjiang_ui_window:Refresh()
    if WrapSys.TimerSys_GetCurrentDateTime() >= self.asked + Pause then
        self:Ask()
    end
    self:Show()
end

function shenjiang_ui_window:Show()
    local window, status, now = self.window, self.status, WrapSys.TimerSys_GetCurrentDateTime()
    if not self.isOpen or WrapSys.IsNil(window) then
        return
    end
    local row = LevelPage.Rows("ResCrossBossMapList")[1]
    for place, prizes in pairs({ first = row.joinshow, last = row.lasthitshow, chest = row.boxershow }) do
        LevelPage.ShowRewards(window, window:GetTrans(place), LevelPage.Rewards(prizes, "num"), Cells)
    end
    window:ShowCost(window:GetTrans("price"), BoundDiamonds, row.costDiamond)
    window:SetGray(window:GetTrans("btn_go"), not (status and status.room_status == 1), true)
    window:SetGray(window:GetTrans("btn_call"), not (status and status.call_status == 1), true)
    if not status then
        return
    end
    local isThere = status.boss_status == 1
    self:Label("state", isThere and Text(4036794, math.ceil((status.hp or 0) * 100), self.Clock(status.finish_time - now))
        or Text(4036795, WrapSys.GetTimeStrHourMinSec(math.max(status.next_time - now, 0))))
    self:Label("slayer", status.last_kill and Text(4036796, status.last_kill.name) or Text(4036798))
    self:Label("strongest", status.max_dmg and Text(4036797, status.max_dmg.name) or "")
end

function shenjiang_ui_window:Click(name)
    if name == "btn_go" then
        ShenjiangSys.Go()
    elseif name == "btn_call" then
        local price = LevelPage.Rows("ResCrossBossMapList")[1].costDiamond
        MallSys.Pay(self.window, BoundDiamonds, price, function() ShenjiangSys.Call(function() self:Ask() end) end)
    end
end

return shenjiang_ui_window
