-- The gates, each held by a general, and their count-down.

require("LevelPage")

GuoGuanSys = {}

local SecondsText, AboutText, BeforeText = 4018516, 4018517, 4018515

local function startCountDown(gate)
    WrapSys.EventSys_AddEventNow(EEventType.UI_Msg_LevelLimitTime, gate and gate.timeLimit or 0, 0)
end

function GuoGuanSys.Init()
    LuaEvent.Remove(EEventType.StartGuoGuanCountDown, startCountDown)
    LuaEvent.Add(EEventType.StartGuoGuanCountDown, startCountDown)
end

-- The monsters are as strong for everybody.
function GuoGuanSys.GetCorrectedMonsterLevel(level)
    return level
end

function GuoGuanSys.AskLevels(show)
    LuaNetWork.Send(CS_CMD.CS_LOGIC_CMD_GUOGUANZHANJIANG_INFO_REQ, nil, nil, "tarvo.SCPackageBody", function(ok, answer)
        local passed, levels = ok and answer.guoGuanZhanJiangInfoRsp.nPassedLevels or 0, {}
        for i, row in ipairs(LevelPage.Rows("ResGuoGuanZhanJiangList")) do
            levels[i] = {
                name = row.name, note = LevelPage.Text(SecondsText, row.timeLimit), icon = "ico_flag", power = row.CP, isWon = row.ID <= passed,
                about = (row.bossText ~= "" and row.bossText .. "\n\n" or "") .. LevelPage.Text(AboutText), rewards = LevelPage.Rewards(row.reward, "num"),
                locked = row.ID > passed + 1 and LevelPage.Text(BeforeText) or nil, go = function() WrapSys.GotoGuoGuanMap(row.ID) end,
            }
        end
        show(levels)
    end)
end
