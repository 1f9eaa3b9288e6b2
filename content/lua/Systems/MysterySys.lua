-- The layers of the mystery: which one is played, its count-down and its result.

require("LevelPage")

MysterySys = {}

local Seconds = 300
local LayerText, AboutText, BeforeText = 4018518, 4018519, 4018515

local layer = 1

local function startCountDown()
    WrapSys.EventSys_AddEventNow(EEventType.UI_Msg_LevelLimitTime, Seconds, 0)
    -- As in all fights of his level.
    WrapSys.EnableAI(true)
end

local function showResult(answer)
    LevelResultSys.Show(LevelPage.Text(LayerText, layer), answer and #answer.rewards > 0 and answer.rewards[0].items or {}, WrapSys.QuitFuben)
end

function MysterySys.Init()
    for event, handler in pairs({ [EEventType.MysteryCountDownStart] = startCountDown, [EEventType.MysteryCountDownEnd] = showResult }) do
        LuaEvent.Remove(event, handler)
        LuaEvent.Add(event, handler)
    end
end

function MysterySys.CurrentLevel()
    return layer
end

-- No week strengthens either side.
function MysterySys.CurrentEnemyBuff()
    return {}
end

function MysterySys.AddBuffToHero() end

function MysterySys.AskLevels(show)
    LuaNetWork.Send(CS_CMD.CS_LOGIC_CMD_MYSTERY_CLIENT_INFO, nil, nil, "tarvo.SCPackageBody", function(ok, answer)
        local best, levels = ok and answer.mySteryClientInfo.best_layer or 0, {}
        for i, row in ipairs(LevelPage.Rows("ResMysteryList")) do
            local place = WrapSys.TableLoader_GetEntry("tarvo_resource.ResMapList", row.mystery[0].map)
            levels[i] = {
                name = place.name, note = LevelPage.Text(LayerText, row.ID), icon = "ico_eye", power = place.CP, isWon = row.ID <= best,
                about = (place.describe ~= "" and place.describe .. "\n\n" or "") .. LevelPage.Text(AboutText, Seconds // 60),
                rewards = LevelPage.Rewards(row.mysteryreward, "num"), locked = row.ID > best + 1 and LevelPage.Text(BeforeText) or nil,
                go = function()
                    layer = row.ID
                    WrapSys.GotoMysteryMap(place.ID * 1000)
                end,
            }
        end
        show(levels)
    end)
end
