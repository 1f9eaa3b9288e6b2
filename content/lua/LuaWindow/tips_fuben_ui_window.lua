-- The adventures: dungeons (state 0), gates (1) and the mystery (2).

require("LevelPage")

tips_fuben_ui_window = LevelPage.Class()

local Dungeons, Text = 50001, LevelPage.Text
local LevelText, FromLevelText = 4018511, 4018512

local function dungeon(row, won)
    local level = {
        name = row.name, note = Text(LevelText, row.maplevel), icon = "ico_gate", about = row.describe, power = row.CP, stamina = row.consume,
        stars = 0, goals = {}, rewards = {}, locked = WrapSys.CAccMgr_Level < row.maplevel and Text(FromLevelText, row.maplevel) or nil,
        go = function()
            WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.solo_affirm_ui_window, true, 0, "", true, row)
        end,
    }
    for _, condition in pairs(row.condition) do
        table.insert(level.goals, { text = condition.information, isMet = won[condition.ID] })
        level.stars = level.stars + (won[condition.ID] and 1 or 0)
    end
    for _, line in pairs(WrapSys.TableLoader_GetEntry("tarvo_resource.ResValueDropList", row.valueDrop).items) do
        table.insert(level.rewards, { id = line.id, count = line.weight == 0 and line.num or 0 })
    end
    return level
end

local function askDungeons(show)
    LuaNetWork.Send(Dungeons, nil, nil, "tarvo.SCPackageBody", function(ok, answer)
        local stars, levels = {}, {}
        for _, chapter in ipairs(ok and answer.pworldDataRsp.pworld or {}) do
            for _, known in ipairs(chapter.maps or {}) do
                stars[known.mapID] = {}
                for _, star in ipairs(known.star or {}) do
                    stars[known.mapID][star.typeID] = true
                end
            end
        end
        for _, row in ipairs(LevelPage.Rows("ResMapList")) do
            if row.valueDrop ~= 0 then
                levels[#levels + 1] = dungeon(row, stars[row.ID] or {})
            end
        end
        show(levels)
    end)
end

function tips_fuben_ui_window:Ask(state, show)
    (state == 1 and GuoGuanSys.AskLevels or state == 2 and MysterySys.AskLevels or askDungeons)(show)
end

return tips_fuben_ui_window
