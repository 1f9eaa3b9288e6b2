-- What scripts keep about the guild: the day's gifts for tasks, and the drill between its answer and its end.

GuildSys_Mount = {}

local NoDrillText = 4035536

-- The numbers of chores whose gift was taken today.
local gifts, wishes = {}, 0

local function Show(name, open)
    WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum[name], open, 0, "")
end

function GuildSys_Mount.Init()
    LuaNetWork.Listen(CS_CMD.SC_LOGIC_CMD_GUILD_XIWU_RESPONSE_PUSH, "tarvo.SCPackageBody", function(push)
        local answer = push.guildXiwuResponse
        local place = answer.coordinate
        GuildSys_Mount.isAsking = false
        Show("guild_xiwu_confirm_ui_window", false)
        if place and (answer.reject_id or 0) == 0 then
            WrapSys.GuildSys_GoToGuildXiWu(answer.rid, place.x, place.y, place.z, place.dir)
        else
            WrapSys.BaseUI_ShowTips(NoDrillText, nil)
        end
    end)
    LuaEvent.Add(EEventType.OpenXiwuProgress, function()
        Show("guildxiwu_progress_ui_window", true)
    end)
end

function GuildSys_Mount.Reset()
    gifts, wishes, GuildSys_Mount.isAsking = {}, 0, false
end

-- Sends a request of the guild's; done runs when it was granted, refused when not.
function GuildSys_Mount.Ask(command, body, done, refused)
    LuaNetWork.Send(command, "tarvo.CSPackageBody", body, "tarvo.SCPackageBody", function(ok, answer)
        local info = ok and answer and answer.guildTaskInfoRsp
        if info then
            gifts, wishes = {}, info.help_times or 0
            for _, count in ipairs(info.get_reward or {}) do
                gifts[count] = true
            end
        end
        if ok and done then
            done(answer or {})
        elseif not ok and refused then
            refused()
        end
    end)
end

function GuildSys_Mount.GetGuildTasksInfo(done)
    GuildSys_Mount.Ask(CS_CMD.CS_LOGIC_CMD_GUILD_TASK_INFO, {}, done)
end

-- Nobody tames a guild's mount here, so it has no red point.
function GuildSys_Mount.RefreshRedPoint() end

function GuildSys_Mount.HasGift(count)
    return gifts[count] == true
end

function GuildSys_Mount.WishesMade()
    return wishes
end

-- Somebody waits for the player's answer.
function GuildSys_Mount.BeginAsking()
    GuildSys_Mount.isAsking = true
end

function GuildSys_Mount.AnswerDrill(agrees)
    GuildSys_Mount.isAsking = false
    GuildSys_Mount.Ask(CS_CMD.CS_LOGIC_CMD_GUILD_XIWU_RESPONSE, { guildXiwuResponse = { respond = agrees and 1 or 0 } })
end
