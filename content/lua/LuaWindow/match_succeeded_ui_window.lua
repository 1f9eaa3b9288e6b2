-- Forty are here: the player says whether he is ready. Who says nothing loses his place.

match_succeeded_ui_window = require("ScriptWindow").Class()

local Text = LevelPage.Text

-- It goes with the battle that begins, and with the match that fails.
function match_succeeded_ui_window:Opened()
    self.hasAnswered = false
    self:Hear(EEventType.DT_EnterJingzhou, function() self:Close() end)
    self:Hear(EEventType.JingZhouBattle_WaitTimeUpdated, function() self:Close() end)
    self:Repeat(0.5)
end

function match_succeeded_ui_window:Refresh()
    local room = WrapSys.JingZhouBattleSys_GetRoomInfo()
    local match = room and room.body and room.body.jingZhouMatchPush
    local total, ready = match and match.total_num or 40, WrapSys.JingZhouBattleSys_GetReadyNum()
    local left = match and match.end_time - WrapSys.TimerSys_GetCurrentDateTime() or 0
    self:Label("seconds", Text(4037026, math.max(left, 0)))
    self:Label("count", Text(4037022, ready, total))
    self.window:SetSlider(self.window:GetTrans("ready"), ready / total, nil)
    self.window:SetActive("btn_yes", not self.hasAnswered)
    self.window:SetActive("btn_no", not self.hasAnswered)
    self.window:SetActive("waiting", self.hasAnswered)
    if match and left < (self.hasAnswered and -20 or 0) then
        self:Close()
    end
end

function match_succeeded_ui_window:Decline()
    self.hasAnswered = true
    WrapSys.JingZhouBattleSys_SendReadyMsg(false)
    WrapSys.JingZhouBattleSys_RequestQuit(function() end)
    self:Close()
end

function match_succeeded_ui_window:Click(name)
    if name == "btn_yes" then
        self.hasAnswered = true
        WrapSys.JingZhouBattleSys_SendReadyMsg(true)
        self:Refresh()
    elseif name == "btn_no" then
        self:Decline()
    end
end

return match_succeeded_ui_window
