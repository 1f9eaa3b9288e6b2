-- The three artifacts. Shield and censer live on the server; the seal is the calendar's.

ArtifactSys = { Shield = 1, Censer = 2, Seal = 3, Dust = 100061 }

local Body, Function = "tarvo.SCPackageBody", 103
local kept = {}

ArtifactSys.type = ArtifactSys.Shield

function ArtifactSys.Row(kind, grade, star)
    return WrapSys.GetArtifactInfo(kind, grade, star)
end

-- As the server told it last; nil before it has, and below the level of artifacts.
function ArtifactSys.Get(kind)
    return kept[kind]
end

-- The step after this one; nil after the last.
function ArtifactSys.Next(artifact)
    return ArtifactSys.Row(artifact.type_id, artifact.grade, artifact.star + 1) or ArtifactSys.Row(artifact.type_id, artifact.grade + 1, 1)
end

-- There is dust for a whole star.
local function CanGrow(kind)
    local artifact = kept[kind]
    return artifact ~= nil and ArtifactSys.Next(artifact) ~= nil
        and WrapSys.PackSys_GetSPItemCountByID(ArtifactSys.Dust) >= ArtifactSys.Row(kind, artifact.grade, artifact.star).exp
end

function ArtifactSys.CanShieldGrow()
    return CanGrow(ArtifactSys.Shield)
end

function ArtifactSys.CanCenserGrow()
    return CanGrow(ArtifactSys.Censer)
end

function ArtifactSys.Ask(kind, done)
    LuaNetWork.Send(CS_CMD.CS_LOGIC_CMD_WARARTIFACT_CLIENT_INFO, "tarvo.CSPackageBody", { warArtifactClientInfoReq = { type_id = kind } }, Body, function(ok, answer)
        if ok then
            kept[kind] = answer.warArtifactClientInfoRsp
            if done then
                done()
            end
        end
    end)
end

-- Says whether a star was won; nil when the server has refused.
function ArtifactSys.Enhance(kind, done)
    LuaNetWork.Send(CS_CMD.CS_LOGIC_CMD_WARARTIFACT_ENHANCE, "tarvo.CSPackageBody", { warArtifactEnhanceReq = { type_id = kind } }, Body, function(ok, answer)
        if ok then
            local before = kept[kind]
            kept[kind] = answer.warArtifactClientInfoRsp
            done(kept[kind].star ~= before.star or kept[kind].grade ~= before.grade)
        else
            done(nil)
        end
    end)
end

local function AskAll()
    if WrapSys.OpenFunctionAdvanceSys_CheckConditionFitById(Function) then
        ArtifactSys.Ask(ArtifactSys.Shield)
        ArtifactSys.Ask(ArtifactSys.Censer)
    end
end

function ArtifactSys.Init()
    LuaNetWork.Listen(CS_CMD.SC_LOGIC_CMD_WARARTIFACT_CRIT_PUSH, Body, function(body) ArtifactSys.luck = body.warArtifactCrit.crit_type end)
    WrapSys.RedPointSys_BindRPNodeLuaFunc(1, "shenqi_shield", "ArtifactSys.CanShieldGrow")
    WrapSys.RedPointSys_BindRPNodeLuaFunc(1, "shenqi_censer", "ArtifactSys.CanCenserGrow")
    for _, event in ipairs({ EEventType.EnterMainCityAfterLogin, EEventType.PlayerLevelUp }) do
        LuaEvent.Remove(event, AskAll)
        LuaEvent.Add(event, AskAll)
    end
end

function ArtifactSys.Reset()
    kept, ArtifactSys.type, ArtifactSys.luck = {}, ArtifactSys.Shield, nil
end

-- The kind that the window shows: the top bar shows what that one costs.
function ArtifactSys.GetArtifactType()
    return ArtifactSys.type
end

-- The power of all three, refining included.
function ArtifactSys.GetArtifactCore()
    local seal = WrapSys.GetMyFabao()
    local power = seal and seal.m_score or 0
    for kind, artifact in pairs(kept) do
        power = power + ArtifactSys.Row(kind, artifact.grade, artifact.star).score
    end
    return power
end

-- The dots are asked anew by themselves.
function ArtifactSys.CheckRedPointOnArenaFinish() end
