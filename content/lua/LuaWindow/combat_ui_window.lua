-- Over a match: three, two, one, both sides' falls, and the clock.

combat_ui_window = require("ScriptWindow").Class()

local Text, KillSeconds = LevelPage.Text, 4

function combat_ui_window:Opened()
    self.killUntil = 0
    ZhengBaSys.onKill = function(killer, felled)
        self.killUntil = WrapSys.TimerSys_GetCurrentDoubleTime() + KillSeconds
        if self.isOpen and not WrapSys.IsNil(self.window) then
            self:Label("kill", Text(4036739, killer.name, felled.name))
        end
    end
    self:Repeat(0.25)
end

function combat_ui_window:Refresh()
    local fight, now = ZhengBaSys.fight, WrapSys.TimerSys_GetCurrentDateTime()
    if not fight then
        return
    end
    local own, other = fight.left_goal, fight.right_goal
    if not ZhengBaSys.m_IsLeft then
        own, other = other, own
    end
    self:Label("own", own)
    self:Label("other", other)
    self:Label("time", self.Clock(fight.battle_end_time - math.max(now, fight.count_down_end)))
    local left = fight.count_down_end - now
    self:Label("count", left > 0 and left <= 3 and left or left > -2 and left <= 0 and Text(4036741) or "")
    if WrapSys.TimerSys_GetCurrentDoubleTime() > self.killUntil then
        self:Label("kill", "")
    end
end

return combat_ui_window
