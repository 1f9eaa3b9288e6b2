-- The trial: the most kills so far, and the boxes that they have earned.

require("LevelPage")

ShilianSys = {}

local Body, Text = "tarvo.SCPackageBody", LevelPage.Text
local BestText, AboutText, BoxText, BoxAboutText, NotYetText, TakeText = 4018542, 4018543, 4018544, 4018545, 4018546, 4018547

local best, taken = 0, {}

local function keep(done)
    return function(ok, answer)
        if ok then
            best, taken = answer.trialDataPush.max_kill or 0, {}
            for _, id in ipairs(answer.trialDataPush.rewards or {}) do
                taken[id] = true
            end
            WrapSys.EventSys_AddEventNow(EEventType.ShilianUpdateStatus, (answer.trialDataPush.enter_times or 0) > 0, 0)
        end
        if done then
            done()
        end
    end
end

local function refresh()
    LuaNetWork.Send(CS_CMD.CS_LOGIC_CMD_TRIAL_INFO, nil, nil, Body, keep())
end

-- A box is won and not taken.
function ShilianSys.HasPrize()
    for _, box in ipairs(LevelPage.Rows("ResTrialBoxRewardsList")) do
        if not taken[box.ID] and best >= box.lianzhan then
            return true
        end
    end
    return false
end

function ShilianSys.Init()
    WrapSys.RedPointSys_BindRPNodeLuaFunc(1, "adventure_battles", "ShilianSys.HasPrize")
    for _, event in ipairs({ EEventType.EnterOnlineMap, EEventType.SceneChangeFinished }) do
        LuaEvent.Remove(event, refresh)
        LuaEvent.Add(event, refresh)
    end
end

function ShilianSys.Reset()
    best, taken = 0, {}
end

function ShilianSys.CheckShilianRewardHadGet(box)
    return taken[box] == true
end

-- Completes its entry on the page of the battles, and adds one for each box.
function ShilianSys.Describe(level, levels, done)
    LuaNetWork.Send(CS_CMD.CS_LOGIC_CMD_TRIAL_INFO, nil, nil, Body, keep(function()
        local prizes = LevelPage.Rows("ResTrialRewardsList")
        level.note, level.about, level.rewards = Text(BestText, best), Text(AboutText), LevelPage.Rewards(prizes[#prizes].reward, "num")
        for _, box in ipairs(LevelPage.Rows("ResTrialBoxRewardsList")) do
            table.insert(levels, {
                name = Text(BoxText, box.ID), note = Text(EnumText.ET_SHILIAN_CURRENT_KILL_PROGRESS, box.lianzhan), icon = "ico_trophy", about = Text(BoxAboutText, box.lianzhan), power = 0,
                rewards = LevelPage.Rewards(box.item, "num"), isWon = taken[box.ID], verb = Text(TakeText),
                locked = taken[box.ID] and Text(EnumText.ET_SHILIAN_CURREN_HAD_GET_AWARD_KILL_NUM) or best < box.lianzhan and Text(NotYetText, best) or nil,
                go = function()
                    LuaNetWork.Send(CS_CMD.CS_LOGIC_CMD_TRIAL_GET_REWARD, "tarvo.CSPackageBody", { getTrialReward = { id = box.ID } }, Body, keep(LevelPage.Refresh))
                end,
            })
        end
        done()
    end))
end
