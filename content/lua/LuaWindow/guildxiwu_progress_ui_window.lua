-- How far the drill has come. It ends the drill when the time is over.

guildxiwu_progress_ui_window = require("ScriptWindow").Class()

local Seconds = 907202

function guildxiwu_progress_ui_window:Opened()
    self.began = WrapSys.TimerSys_GetCurrentDoubleTime()
    self:Repeat(0.1)
end

function guildxiwu_progress_ui_window:Refresh()
    local share = (WrapSys.TimerSys_GetCurrentDoubleTime() - self.began) / WrapSys.ConstantsData_GetValue(Seconds)
    self.window:GetTrans("bar"):Get("ProgressBar").Value = math.min(share, 1)
    if share >= 1 then
        self:Close()
        WrapSys.GuildSys_EndGuildXiWu()
    end
end

return guildxiwu_progress_ui_window
