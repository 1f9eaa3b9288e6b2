-- The player's pets, as the server describes them, and the team that fights. The client takes the team from here when it is told to.

PetSys = { Slots = 5, Bone = 430011, Ginseng = 430012, Mushroom = 430013 }

local Body, FirstSlot, NoRoomText, HungryText = "tarvo.SCPackageBody", 911745, 2610601, 4030025

-- The team holds keys. An egg is hatched once, however often the bag speaks of it meanwhile.
local pets, team, room, hatching = {}, {}, 0, {}

function PetSys.KeyOf(id)
    return id.id * 100 + id.idx
end

function PetSys.Row(id)
    return WrapSys.TableLoader_GetEntry("tarvo_resource.ResPetList", id)
end

function PetSys.All()
    return pets
end

function PetSys.Find(key)
    for _, pet in ipairs(pets) do
        if PetSys.KeyOf(pet.petID) == key then
            return pet
        end
    end
end

-- Its place in the team; nil for none.
function PetSys.PlaceOf(pet)
    for place, key in ipairs(team) do
        if key == PetSys.KeyOf(pet.petID) then
            return place
        end
    end
end

function PetSys.SlotLevel(place)
    return WrapSys.ConstantsData_GetIntValue(FirstSlot + place - 1)
end

function PetSys.HasFreeSlot()
    return #team < PetSys.Slots and WrapSys.CAccMgr_Level >= PetSys.SlotLevel(#team + 1)
end

function PetSys.IsHungry(pet)
    return PetSys.PlaceOf(pet) ~= nil and pet.level < WrapSys.CAccMgr_Level and WrapSys.PackSys_GetSPItemCountByID(PetSys.Bone) > 0
end

local function Count(test)
    local count = 0
    for _, pet in ipairs(pets) do
        count = count + (test(pet) and 1 or 0)
    end
    return count
end

function PetSys.IsAnyHungry()
    return Count(PetSys.IsHungry) > 0
end

local function ShowChange()
    WrapSys.EventSys_AddEvent(EEventType.RefreshPetData, nil, nil)
end

-- With a key, only that pet has changed.
local function Changed(key)
    WrapSys.EventSys_AddEventNow(EEventType.RefreshFightPetData, key, nil)
    ShowChange()
end

local function Take(info)
    pets, team, room = info.pets or {}, {}, info.hole_info.buy + info.hole_info.level
    for place, id in ipairs(info.team or {}) do
        team[place] = PetSys.KeyOf(id)
    end
end

local function OnLevel(body)
    local push = body.petLevelPush
    local key = PetSys.KeyOf(push.pet)
    local pet = PetSys.Find(key)
    if not pet then
        return
    end
    local hasRisen = push.level > pet.level
    pet.level, pet.exp = push.level, push.exp
    ShowChange()
    if hasRisen then
        -- On a shared map the pet comes anew first; then it may boast.
        WrapSys.TimerSys_AddTimerEventFireAfter(function() Changed(key) end, 0.3)
    end
end

local function OnDeath(body)
    local pet = PetSys.Find(PetSys.KeyOf(body.petDeadPush.pet))
    if pet then
        pet.dead_time = body.petDeadPush.time
        Changed()
    end
end

function PetSys.Init()
    WrapSys.RedPointSys_BindRPNodeLuaFunc(1, "chongwu", "PetSys.IsAnyHungry")
    LuaNetWork.Listen(CS_CMD.SC_LOGIC_CMD_PET_LEVEL_PUSH, Body, OnLevel)
    LuaNetWork.Listen(CS_CMD.CS_LOGIC_CMD_PET_INFO_REQ, Body, function(body)
        Take(body.petsInfo)
        Changed()
    end)
    LuaNetWork.Listen(CS_CMD.SC_LOGIC_CMD_PET_DEAD_PUSH, Body, OnDeath)
    for _, event in ipairs({ EEventType.BagChange, EEventType.PlayerLevelUp }) do
        LuaEvent.Remove(event, ShowChange)
        LuaEvent.Add(event, ShowChange)
    end
end

function PetSys.Reset()
    pets, team, room, hatching, PetSys.chosen = {}, {}, 0, {}, nil
end

function PetSys.SendPetNetReq(done, isFirst)
    LuaNetWork.Send(CS_CMD.CS_LOGIC_CMD_PET_INFO_REQ, nil, nil, Body, function(ok, answer)
        if ok then
            Take(answer.petsInfo)
            WrapSys.EventSys_AddEventNow(isFirst and EEventType.InitFightPetData or EEventType.RefreshFightPetData, nil, nil)
            ShowChange()
        end
        return done and done()
    end)
end

function PetSys.CheckHasHole()
    return #pets < room
end

function PetSys.CheckPetCanSummon(id, saysWhy)
    local row = PetSys.Row(id)
    if saysWhy and not PetSys.CheckHasHole() then
        WrapSys.BaseUI_ShowTips(NoRoomText, nil)
    end
    -- An egg that is the gift of a level arrives before the news of that level; the server minds the level.
    return row ~= nil and PetSys.CheckHasHole()
end

function PetSys.PetSummonReq(id, done)
    WrapSys.PetSys_SetSummonFromBagChangeState(false)
    if hatching[id] or not PetSys.CheckPetCanSummon(id, true) then
        return
    end
    hatching[id] = true
    LuaNetWork.Send(CS_CMD.CS_LOGIC_CMD_PET_SUMMON_REQ, "tarvo.CSPackageBody", { petSummon = { petID = id } }, Body, function(ok, answer)
        hatching[id] = nil
        if ok then
            Take(answer.petsInfo)
            PetSys.chosen = PetSys.KeyOf(answer.petInfo.petID)
            Changed()
            WrapSys.PetSys_GetPet(PetSys.chosen)
        end
        return done and done(ok)
    end)
end

local function SetTeam(keys)
    local ids = {}
    for place, key in ipairs(keys) do
        ids[place] = PetSys.Find(key).petID
    end
    LuaNetWork.Send(CS_CMD.CS_LOGIC_CMD_PET_CHANGE_TEAM_REQ, "tarvo.CSPackageBody", { petChangeTeam = { team = ids } }, nil, function(ok)
        if ok then
            team = keys
            Changed()
        end
    end)
end

local function TeamWithout(key)
    local keys = {}
    for _, other in ipairs(team) do
        keys[#keys + 1] = other ~= key and other or nil
    end
    return keys
end

function PetSys.PetSetTeamToFirst(id, idx)
    local key = PetSys.KeyOf({ id = id, idx = idx })
    local keys = TeamWithout(key)
    table.insert(keys, 1, key)
    SetTeam(keys)
end

-- Takes a pet into the team, or out of it.
function PetSys.Toggle(pet)
    local key = PetSys.KeyOf(pet.petID)
    local keys = TeamWithout(key)
    if #keys == #team then
        if not PetSys.HasFreeSlot() then
            local isLocked = #team < PetSys.Slots
            return WrapSys.BaseUI_ShowTips(0, WrapSys.TextData_GetText(isLocked and 4030014 or 4030015, { isLocked and tostring(PetSys.SlotLevel(#team + 1)) or "" }))
        end
        keys[#keys + 1] = key
    end
    SetTeam(keys)
end

function PetSys.Feed(pet, food, gift, isAll)
    local key, wish = PetSys.KeyOf(pet.petID), { pet = pet.petID, feed_id = food, attr = gift, add_max_exp = isAll }
    LuaNetWork.Send(CS_CMD.CS_LOGIC_CMD_PET_FEED_REQ, "tarvo.CSPackageBody", { petFeedReq = wish }, Body, function(ok, answer)
        local fed, result = PetSys.Find(key), ok and answer and answer.petFeedRsp
        if fed and result and food ~= PetSys.Bone then
            fed.growth = math.max(fed.growth, result.growth or 0)
            for place, old in ipairs(fed.aptitude) do
                fed.aptitude[place] = old.attributename == gift and result.aptitude or old
            end
            Changed()
        end
    end)
end

-- What the client asks.

function PetSys.GetFightPetInfoList()
    local list = {}
    for place, key in ipairs(team) do
        list[place] = PetSys.Find(key)
    end
    return list
end

function PetSys.GetFightPetInfo(key)
    return PetSys.Find(key) or PetSys.Find(key - WrapSys.CAccMgr_RID)
end

function PetSys.GetFightPetFight(key)
    local pet = PetSys.Find(key)
    return pet and WrapSys.PetSys_Reckon(pet).m_fight or 0
end

function PetSys.GetCurShowPetID(key)
    return { m_id = key // 100, m_fight = PetSys.GetFightPetFight(key) }
end

function PetSys.GetPetNumByLevel(level)
    return Count(function(pet) return pet.level >= level end)
end

function PetSys.GetPetNumBySkillNum(count)
    return Count(function(pet) return #(pet.inborn_skills or {}) + #(pet.random_skills or {}) >= count end)
end

-- Pets are not fused here.
function PetSys.GetPolymerizationTime()
    return 0
end

function PetSys.petUpByCondition()
    if PetSys.IsAnyHungry() then
        WrapSys.BaseUI_ShowTips(HungryText, nil)
    end
end
