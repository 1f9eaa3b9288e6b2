-- The battle against a thousand: whether it still pays experience today.

require("LevelPage")

ExpMainSys = {}

local PaidBattles, Text = 418000, LevelPage.Text
local LeftText, AboutText = 4018540, 4018541

local left = 1

local function ask(done)
    LuaNetWork.Send(CS_CMD.CS_LOGIC_CMD_QRZ_TIMES_INFO, nil, nil, "tarvo.SCPackageBody", function(ok, answer)
        if ok then
            left = WrapSys.ConstantsData_GetIntValue(PaidBattles) - (answer.qrzTimesInfo.enter_times or 0)
            WrapSys.EventSys_AddEventNow(EEventType.QianrenzhanUpdateStatus, left <= 0, 0)
        end
        done()
    end)
end

local function refresh()
    ask(function() WrapSys.EventSys_AddEventNow(EEventType.LianZhanKillNumUpdated, 0, 0) end)
end

function ExpMainSys.Init()
    LuaEvent.Remove(EEventType.EnterOnlineMap, refresh)
    LuaEvent.Add(EEventType.EnterOnlineMap, refresh)
end

function ExpMainSys.CanGetBuff()
    return left > 0
end

-- Completes its entry on the page of the battles.
function ExpMainSys.Describe(level, done)
    ask(function()
        level.note, level.about, level.rewards = Text(LeftText, math.max(left, 0)), Text(AboutText), { { id = 100040, count = 0 } }
        done()
    end)
end
