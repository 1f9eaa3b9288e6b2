-- The adventures: dungeons (state 0), gates (1), the mystery (2) and the battles that the server runs (3).

require("LevelPage")

tips_fuben_ui_window = LevelPage.Class()

local Text = LevelPage.Text
local LevelText, FromLevelText = 4018511, 4018512

-- What falls only by chance has no count.
local function prizes(drops)
    local rewards = {}
    for _, line in pairs(drops.items) do
        table.insert(rewards, { id = line.id, count = line.weight == 0 and line.num or 0 })
    end
    return rewards
end

local function dungeon(row, won)
    local level = {
        name = row.name, note = Text(LevelText, row.maplevel), icon = "ico_gate", about = row.describe, power = row.CP, stamina = row.consume,
        stars = 0, goals = {}, rewards = prizes(WrapSys.TableLoader_GetEntry("tarvo_resource.ResValueDropList", row.valueDrop)),
        locked = WrapSys.CAccMgr_Level < row.maplevel and Text(FromLevelText, row.maplevel) or nil,
        go = function()
            WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.solo_affirm_ui_window, true, 0, "", true, row)
        end,
    }
    for _, condition in pairs(row.condition) do
        table.insert(level.goals, { text = condition.information, isMet = won[condition.ID] })
        level.stars = level.stars + (won[condition.ID] and 1 or 0)
    end
    return level
end

local function askDungeons(show)
    LuaNetWork.Send(CS_CMD.CS_LOGIC_CMD_PWORLD_DATA, nil, nil, "tarvo.SCPackageBody", function(ok, answer)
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

-- What a team that is formed for a battle sets out for.
local function targetOf(battle)
    for _, target in pairs(WrapSys.TableLoader_GetTable("tarvo_resource.ResTeamCreateList")) do
        if target.mapID == battle then
            return target.ID.type * 10000 + target.ID.index
        end
    end
    return 10001
end

local function askBattles(show)
    local ThousandKills, Trial, AboutText = 1, 7, 4018548
    local levels, byType = {}, {}
    for _, row in ipairs(LevelPage.Rows("ResOnlineMapList")) do
        -- The cities' battlefields have none: one comes there only with a guild.
        if row.maplevel > 0 then
            local drops = WrapSys.TableLoader_GetEntry("tarvo_resource.ResValueDropList", row.ID)
            byType[row.type] = {
                name = row.name, note = Text(LevelText, row.maplevel), icon = "ico_team", about = Text(AboutText), power = 0, rewards = drops and prizes(drops) or {},
                locked = WrapSys.CAccMgr_Level < row.maplevel and Text(FromLevelText, row.maplevel) or nil,
                go = function() WrapSys.OnlineFuBenSys_PreEnterOnlineFuBen(row.ID, targetOf(row.ID), true, true) end,
            }
            levels[#levels + 1] = byType[row.type]
        end
    end
    ExpMainSys.Describe(byType[ThousandKills], function()
        ShilianSys.Describe(byType[Trial], levels, function() show(levels) end)
    end)
end

function tips_fuben_ui_window:Ask(state, show)
    (({ GuoGuanSys.AskLevels, MysterySys.AskLevels, askBattles })[state] or askDungeons)(show)
end

return tips_fuben_ui_window
