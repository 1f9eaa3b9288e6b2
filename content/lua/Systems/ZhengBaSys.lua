-- Matches, one or three a side, against whoever the server finds. One fight: there are no seasons and no awards.

ZhengBaSys = { m_IsMatching = false, m_IsMatching3v3 = false, m_IsEnd = false, m_IsLeft = true, Had3v3Or1v1 = false }

local Levels, UpdateTeamInfo = { 4036787, 4036788, 4036789 }, 2

function ZhengBaSys.Reset()
    ZhengBaSys.SetEndMatching()
    ZhengBaSys.fight, ZhengBaSys.result, ZhengBaSys.m_IsEnd = nil, nil, false
    ZhengBaSys.m_IsMatching3v3, ZhengBaSys.Had3v3Or1v1 = false, false
end

local function SetTeams(teams)
    ZhengBaSys.m_IsLeft, ZhengBaSys.mates = false, {}
    for _, role in pairs(teams.left_team) do
        ZhengBaSys.m_IsLeft = ZhengBaSys.m_IsLeft or role.rid == WrapSys.CAccMgr_RID
    end
    for _, role in pairs(ZhengBaSys.m_IsLeft and teams.left_team or teams.right_team) do
        if role.rid ~= WrapSys.CAccMgr_RID then
            ZhengBaSys.mates[#ZhengBaSys.mates + 1] = { rid = role.rid, name = role.name, level = role.level }
        end
    end
end

function ZhengBaSys.Init()
    -- Somebody stands in for a mate who doesn't come.
    LuaNetWork.Listen(CS_CMD.SC_LOGIC_CMD_ACROSS_PVP_MATCH_INFO, "tarvo.SCPackageBody", function(body)
        if body and body.acrossPvpMatchTeamRsp then
            SetTeams(body.acrossPvpMatchTeamRsp)
            WrapSys.EventSys_AddEvent(EEventType.PVP_RefreshAllActorPVPCamp)
            WrapSys.EventSys_AddEvent(EEventType.Team_UI_MSG, UpdateTeamInfo)
        end
    end)
    LuaNetWork.Listen(CS_CMD.SC_LOGIC_CMD_ACROSS_PVP_BATTLE_SCORE, "tarvo.SCPackageBody", function(body)
        local score = body and body.acrossPvpBattleScore
        if score and ZhengBaSys.fight then
            ZhengBaSys.fight.left_goal, ZhengBaSys.fight.right_goal = score.left_goal, score.right_goal
            if score.killer and score.death and ZhengBaSys.onKill then
                ZhengBaSys.onKill(score.killer, score.death)
            end
        end
    end)
    LuaNetWork.Listen(CS_CMD.SC_LOGIC_CMD_ACROSS_PVP_FINAL_RESULT, "tarvo.SCPackageBody", function(body)
        if body and body.acrossPvpResultRsp then
            ZhengBaSys.ShowResult(body.acrossPvpResultRsp)
        end
    end)
end

function ZhengBaSys.ShowResult(result)
    ZhengBaSys.result, ZhengBaSys.m_IsEnd = result, true
    WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.lose_ui_window, false, 0, "")
    WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.zhengba_jiesuan_ui_window, true, 0, "")
end

local function Look(isTeam)
    if ZhengBaSys.m_IsMatching or not WrapSys.ZhengbaSys_CheckBtnOpen() then
        return
    end
    LuaNetWork.Send(isTeam and CS_CMD.CS_LOGIC_CMD_ACROSS_PVP_3V3_START or CS_CMD.CS_LOGIC_CMD_ACROSS_PVP_1V1_START, nil, nil, nil, function(ok)
        if ok then
            ZhengBaSys.m_IsMatching, ZhengBaSys.m_IsMatching3v3, ZhengBaSys.Had3v3Or1v1 = true, isTeam, isTeam
            ZhengBaSys.since = WrapSys.TimerSys_GetCurrentDoubleTime()
        end
    end)
end

function ZhengBaSys.Start1v1Matching()
    Look(false)
end

function ZhengBaSys.Start3v3Matching()
    Look(true)
end

-- Stops looking, and then goes on; also when there was nothing to stop.
function ZhengBaSys.CancelMatchReq(done)
    if not ZhengBaSys.m_IsMatching then
        return done and done()
    end
    LuaNetWork.Send(ZhengBaSys.m_IsMatching3v3 and CS_CMD.CS_LOGIC_CMD_ACROSS_PVP_3V3_STOP or CS_CMD.CS_LOGIC_CMD_ACROSS_PVP_1V1_STOP, nil, nil, nil, function(ok)
        if ok then
            ZhengBaSys.SetEndMatching()
            ZhengBaSys.m_IsMatching3v3 = false
            if done then
                done()
            end
        end
    end)
end

function ZhengBaSys.SetEndMatching()
    ZhengBaSys.m_IsMatching = false
end

-- The server lets the hero into a match, and says who is in it.
function ZhengBaSys.SetBattleInitInfo(info)
    ZhengBaSys.mates, ZhengBaSys.result, ZhengBaSys.m_IsEnd = {}, nil, false
    if not info then
        return
    end
    ZhengBaSys.fight = { left_goal = info.left_goal, right_goal = info.right_goal, count_down_end = info.count_down_end, battle_end_time = info.battle_end_time }
    SetTeams(info.match_team)
    ZhengBaSys.m_IsMatching3v3 = #ZhengBaSys.mates > 0
    -- Also for those whom their leader has brought.
    ZhengBaSys.Had3v3Or1v1 = ZhengBaSys.m_IsMatching3v3
end

function ZhengBaSys.SetBattleStart() end

-- Back in town, where the client asks whether he wants another.
function ZhengBaSys.RestartPVPMatch()
    ZhengBaSys.m_IsMatching3v3 = ZhengBaSys.m_IsMatching and ZhengBaSys.m_IsMatching3v3
end

function ZhengBaSys.CheckIsMate(rid)
    for _, mate in ipairs(ZhengBaSys.mates or {}) do
        if mate.rid == rid then
            return true
        end
    end
    return false
end

function ZhengBaSys.GetTeamCount()
    return #(ZhengBaSys.mates or {})
end

local function Mate(index)
    return (ZhengBaSys.mates or {})[index + 1] or { rid = 0, name = "", level = 0 }
end

function ZhengBaSys.GetTeamMateRid(index)
    return Mate(index).rid
end

function ZhengBaSys.GetTeamMateName(index)
    return Mate(index).name
end

function ZhengBaSys.GetTeamMateLevel(index)
    return Mate(index).level
end

-- The name of a rank with so many points.
function ZhengBaSys.GetLevelStr(_, points)
    return WrapSys.TextData_GetText(Levels[math.min(points // 100 + 1, #Levels)])
end

function ZhengBaSys.GetCur1v1Level()
    return 0
end

function ZhengBaSys.GetCur3v3Level()
    return 0
end
