-- The hero's past fights on the ladder, the latest first.

arena_record_ui_window = require("ScriptWindow").Class()

local Text, Attacked, Won, shown = LevelPage.Text, 1, 1, nil

local function Ago(time)
    local minutes = math.max(WrapSys.TimerSys_GetCurrentDateTime() - time, 0) // 60
    return minutes < 60 and Text(4036536, minutes) or minutes < 48 * 60 and Text(4036537, minutes // 60) or Text(4036538, minutes // (24 * 60))
end

function arena_record_ui_window:Refresh()
    local data = ArenaSys.GetArenaData()
    shown, self.records = self, data and data.records or {}
    self.window:SetActive("empty", #self.records == 0)
    self:List(#self.records, "arena_record_ui_window.ShowRow")
end

function arena_record_ui_window.ShowRow(row, index)
    local window, fight = shown.window, shown.records[index]
    window:SetSprite(row:Find("face"):Find("ico"), window:GetHeadByAvatar(fight.avtar, false))
    window:SetLabel(row:Find("result"), Text(fight.status == Won and 4036533 or 4036534))
    window:SetLabel(row:Find("what"), Text(fight.type == Attacked and 4036531 or 4036532, fight.opponentName))
    window:SetLabel(row:Find("when"), Text(4036520, fight.opponentLevel) .. "  ·  " .. Ago(fight.time))
    window:SetLabel(row:Find("places"), Text(fight.oldrank == fight.newrank and 4036512 or 4036535, fight.oldrank, fight.newrank))
end

return arena_record_ui_window
