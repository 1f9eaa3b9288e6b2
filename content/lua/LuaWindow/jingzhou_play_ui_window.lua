-- Over a battle of Jing: the clock, both sides, the hero's own score, and who has felled whom.

jingzhou_play_ui_window = require("ScriptWindow").Class()

require("BattleRow")

local Text, News, NewsSeconds, OpenSeconds, StreakSeconds = LevelPage.Text, 3, 6, 3, 4
local CampsOpen, CampsOpenForGuilds = 911816, 1240010

-- The window that is open. What happens in the battle is told to it alone.
local shown

local function Hear(event, handler)
    LuaEvent.Add(event, function(p1, p2)
        if shown and shown.isOpen and not WrapSys.IsNil(shown.window) then
            handler(shown, p1, p2)
        end
    end)
end

function jingzhou_play_ui_window:Opened()
    if not shown then
        Hear(EEventType.JingZhouBattle_KillNotify, function(self, killer, victim) self:Tell(killer, victim) end)
        Hear(EEventType.JingZhouBattle_PlayerKillComboNotify, function(self, killer)
            self:Announce(Text(4037038, BattleRow.Name(killer), killer.killsCombo > 0 and killer.killsCombo or killer.maxCombo))
        end)
        Hear(EEventType.JingZhouBattle_ComboKillTerminated, function(self, killer, victim)
            self:Announce(Text(4037039, BattleRow.Name(killer), BattleRow.Name(victim)))
        end)
        Hear(EEventType.JingZhouBattle_TeamScoreUpdated, function(self) self:Refresh() end)
        Hear(EEventType.JingZhouBattle_MyScoreUpdated, function(self) self:Refresh() end)
    end
    shown, self.news, self.isOver, self.streakEnds = self, {}, false, 0
    self:Repeat(0.5)
end

function jingzhou_play_ui_window:Tell(killer, victim)
    table.insert(self.news, 1, { text = Text(4037037, BattleRow.Name(killer), BattleRow.Name(victim)), ends = WrapSys.TimerSys_GetCurrentDateTime() + NewsSeconds })
    self.news[News + 1] = nil
    self:Refresh()
end

function jingzhou_play_ui_window:Announce(text)
    self.streak, self.streakEnds = text, WrapSys.TimerSys_GetCurrentDateTime() + StreakSeconds
    self:Refresh()
end

function jingzhou_play_ui_window:Refresh()
    local battle, now = WrapSys.JingZhouBattleSys_GetBattleInfo(), WrapSys.TimerSys_GetCurrentDateTime()
    if not battle or not battle.teamInfo or not battle.myInfo then
        return
    end
    local left, own, isAlone = math.max(battle.finishTime - now, 0), battle.myInfo, BattleRow.IsAgainstRobots()
    -- Guilds give up all their rounds elsewhere, and the battle against robots has its pause.
    self.window:SetActive("btn_leave", battle.battleType == 0 and not isAlone)
    self:Label("red", battle.teamInfo.scoreTeam1)
    self:Label("blue", battle.teamInfo.scoreTeam2)
    self:Label("time", string.format("%d:%02d", left // 60, left % 60))
    self:Label("rank", Text(4037033, own.myRank))
    self:Label("kills", Text(4037034, own.myKills))
    self:Label("score", Text(4037035, own.myScore))
    self:Label("streak", now < self.streakEnds and self.streak or "")
    for i = 1, News do
        local line = self.news[i]
        self:Label("news" .. i, line and now < line.ends and line.text or "")
    end
    local opening = isAlone and 0 or battle.startTime + WrapSys.ConstantsData_GetIntValue(battle.battleType == 1 and CampsOpenForGuilds or CampsOpen) - now
    self:Label("gate", opening > 0 and Text(4037032) or opening > -OpenSeconds and not isAlone and Text(4037040) or "")
    self:Label("gate_count", opening > 0 and opening or "")
    -- Among players the server ends it.
    if isAlone and left == 0 and not self.isOver then
        self.isOver = true
        WrapSys.EventSys_AddEventNow(EEventType.SingleJingZhouBattle_Exit)
    end
end

function jingzhou_play_ui_window:Click(name)
    if name == "btn_rank" then
        WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.jingzhou_rank_ui_window, true, 0, "")
    elseif name == "btn_leave" then
        WrapSys.HandleErrorWindow_Ask(Text(4037057), function() WrapSys.JingZhouBattleSys_ExitBattle() end)
    end
end

return jingzhou_play_ui_window
