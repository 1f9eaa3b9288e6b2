-- Shows the victories that the client only tells of.

LevelResultSys = {}

local WonText, PraiseText = 2630605, 4018549

function LevelResultSys.Show(name, items, leave)
    WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.win_fuben_ui_window, true, 0, "")
    win_fuben_ui_window.InitConfig(items, { Invoke = function() leave() end }, true, nil, WrapSys.TextData_GetText(WonText), name)
end

local function onTeamVictory(rewards)
    LevelResultSys.Show(WrapSys.TextData_GetText(PraiseText), rewards or {}, WrapSys.QuitFuben)
end

function LevelResultSys.Init()
    LuaEvent.Remove(EEventType.BattleFinish, onTeamVictory)
    LuaEvent.Add(EEventType.BattleFinish, onTeamVictory)
end
