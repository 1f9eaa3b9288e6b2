-- The tower of many floors: its clock, and the report of each floor's end.

require("LevelPage")

ClimbeTowerSys = {}

local Body = "tarvo.SCPackageBody"
local GuardText, AboutText, BelowText, NotCountedText = 4018513, 4018514, 4018515, 2606087

local floor, best, isReported, secondsAtPause = 0, 0, false, nil

local function report(isWon, done)
    local counter = WrapSys.ClimbeTowerSys_leftTimeCounter
    local used = counter and math.floor(WrapSys.ClimbeTowerSys_totalTime - counter.Value) or 0
    isReported, WrapSys.ClimbTowerSys_EnableTimeCount = true, false
    WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.climbetowertimecounter_ui_window, false, 0, "")
    LuaNetWork.Send(CS_CMD.CS_LOGIC_CMD_TOWER_FINISH, "tarvo.CSPackageBody", { towerFinishReq = { layer = floor, used_time = used, status = isWon and 1 or 0 } }, Body, done)
end

local function onEnd(isWon)
    if isReported or floor == 0 then
        return
    end
    if not isWon then
        report(false)
        WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.lose_ui_window, RessType.RT_FightWindow, true, 1, "")
        return
    end
    WrapSys.FubenMapFightComplete()
    report(true, function(ok, answer)
        if not ok then
            WrapSys.BaseUI_ShowTips(NotCountedText, nil)
            WrapSys.ClimbeTowerSys_LeftTower()
            return
        end
        ClimbeTowerSys.wasFirst, best = floor > best, answer.towerFinishRsp.curr_layer
        WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.climbetowerjiesuan_ui_window, true, floor, "")
    end)
end

-- The floor's counter knows no pause: it is put back afterwards.
local function onPause(isPaused)
    local counter = WrapSys.ClimbTowerSys_EnableTimeCount and WrapSys.ClimbeTowerSys_leftTimeCounter
    if counter and not isPaused and secondsAtPause then
        counter.Value = secondsAtPause
    end
    secondsAtPause = counter and isPaused and (secondsAtPause or counter.Value) or nil
end

-- How far the hero has come; titles and recipes ask before he has looked at the tower.
local function learn(done)
    LuaNetWork.Send(CS_CMD.CS_LOGIC_CMD_TOWER_DATA, nil, nil, Body, function(ok, answer)
        best = ok and answer.towerDataRsp.history_layer or best
        return done and done()
    end)
end

function ClimbeTowerSys.Init()
    WrapSys.ClimbeTowerSys_InitBossIDList()
    for event, handler in pairs({ [EEventType.ClimbeTowerEnd] = onEnd, [EEventType.GamePause] = onPause, [EEventType.EnterMainCityAfterLogin] = learn }) do
        LuaEvent.Remove(event, handler)
        LuaEvent.Add(event, handler)
    end
end

function ClimbeTowerSys.Reset()
    floor, best, secondsAtPause, ClimbeTowerSys.wasFirst = 0, 0, nil, nil
    WrapSys.ClimbeTowerSys_curSelectTowerID, WrapSys.ClimbTowerSys_EnableTimeCount = 0, false
    WrapSys.ClimbeTowerSys_leftTimeCounter, WrapSys.ClimbeTowerSys_mID_dic = nil, nil
end

function ClimbeTowerSys.ClearResult()
    secondsAtPause = nil
end

function ClimbeTowerSys.GetHistoryLayer()
    return best
end

function ClimbeTowerSys.SetSelecLayer(layer)
    floor, isReported = layer, false
end

-- Nil while the clock doesn't run. The floor is lost when it has run out.
function ClimbeTowerSys.CheckTime()
    if not WrapSys.ClimbTowerSys_EnableTimeCount then
        return nil
    end
    local left = secondsAtPause or WrapSys.ClimbeTowerSys_leftTimeCounter.Value
    if left <= 0 and not isReported then
        report(false)
        WrapSys.EventSys_AddEventNow(EEventType.LevelLimitOver)
    end
    return math.ceil(left)
end

function ClimbeTowerSys.AskLevels(show)
    learn(function()
        local levels = {}
        for i, row in ipairs(LevelPage.Rows("ResClimbeTowerList")) do
            local boss = WrapSys.TableLoader_GetEntry("tarvo_resource.ResMonsterList", row.bossId)
            levels[i] = {
                name = row.name, note = boss and LevelPage.Text(GuardText, boss.name) or "", icon = "ico_house", power = row.CP,
                about = LevelPage.Text(AboutText, row.timeLimit), rewards = LevelPage.Rewards(row.reward, "number"), isWon = row.ID <= best,
                locked = row.ID > best + 1 and LevelPage.Text(BelowText) or nil, go = function() WrapSys.ClimbeTowerSys_TowerStart(row.ID) end,
            }
        end
        show(levels)
    end)
end
