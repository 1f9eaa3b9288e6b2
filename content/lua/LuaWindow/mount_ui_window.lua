-- The stable: summon a mount, take it along, and lead it from step to step.

require("Stable")

mount_ui_window = Stable.Class()

local Text, BoundDiamonds, Lacking = LevelPage.Text, 100030, 10

local function Clock(seconds)
    seconds = math.max(0, seconds)
    return string.format("%d:%02d", seconds // 60, seconds % 60)
end

local function Needs(lines)
    local needs = {}
    for _, line in pairs(lines) do
        needs[#needs + 1] = { id = line.id, num = line.num }
    end
    return needs
end

-- The mount's next step: what it is called, how far the mount is, what it takes, and what the button says and does.
local function NextStep(mount)
    local id, row, next, now = mount.id, mount.m_resMount, mount.m_nextLevelMount, WrapSys.TimerSys_GetCurrentDateTime()
    if mount.m_state == Stable.Locked then
        return { text = Text(4026026), needs = Needs(row.CallItem), button = 4026002, go = function() WrapSys.MountSys_SummonMount(id) end }
    elseif mount.isTryout then
        return {
            text = Text(4026024, Clock(WrapSys.MountSys_OwnsMountForId(id).sample_info.end_time - now)), button = 4026025,
            go = function() WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.mount_select_ui_window, true, 0, "") end,
        }
    elseif mount.m_state == Stable.Trained then
        return {
            text = Text(4026021, mount.adv), part = 1, button = 4026006,
            go = function()
                WrapSys.MountSys_PickMountAdvFlag(id)
                WrapSys.MountSys_OpenAdvSuccessWindow(id)
            end,
        }
    elseif mount.m_state == Stable.Training then
        local left = math.max(0, mount.m_advFinishTime - now)
        return {
            text = Text(4026020, mount.adv + 1, Clock(left)), part = 1 - left / (next.Time * 60), button = 4026005,
            needs = { { id = BoundDiamonds, num = math.ceil(math.ceil(left / 60) * next.Cost) } },
            go = function() WrapSys.MountSys_FinishAdvImmediately(id) end,
        }
    elseif next and mount.zhuling < row.zhulingNum then
        return {
            text = Text(4026018, mount.zhuling, row.zhulingNum), part = mount.zhuling / row.zhulingNum, needs = Needs(row.zhulingItem), button = 4026003,
            go = function() WrapSys.MountSys_ReqMountZhuling(id) end,
        }
    elseif next then
        return {
            text = Text(4026019, WrapSys.MountSys_TotalTimeCost(next.Time)), part = 1, needs = Needs(next.CallItem), button = 4026004,
            go = function() WrapSys.MountSys_AdvTips(id) end,
        }
    end
    local awakening = Stable.Awakening(id, mount.awake_level + 1)
    if not awakening then
        return { text = Text(4026023) }
    end
    local isReady = mount.awake_process >= awakening.wakeNum
    return {
        text = awakening.name .. "\n" .. Text(4026022, mount.awake_process, awakening.wakeNum), part = mount.awake_process / awakening.wakeNum,
        needs = Needs(isReady and awakening.wakeItem or awakening.inputItem), button = isReady and 4026007 or 4026008,
        go = function() WrapSys.MountSys_ReqMountWake(id, isReady) end,
    }
end

-- The first thing that a step lacks, and how many of it.
local function Missing(step)
    for _, need in ipairs(step.needs or {}) do
        local short = need.num - WrapSys.PackSys_GetSPItemCountByID(need.id)
        if short > 0 then
            return need.id, short
        end
    end
end

-- How much its attributes count with its infusions and awakenings.
local function Factor(mount)
    local awakened = 1000
    for level = 1, mount.awake_level + 1 do
        local row = Stable.Awakening(mount.id, level)
        if row then
            awakened = awakened + (level > mount.awake_level and row.zhulingPropertyRatio * mount.awake_process or row.zhulingPropertyRatio * row.wakeNum + row.wakePropertyRatio)
        end
    end
    return (1000 + mount.m_resMount.zhulingPercent * mount.zhuling) * awakened / 1000000
end

function mount_ui_window:CanGrow(mount)
    local step = NextStep(mount)
    return mount.m_state ~= Stable.Training and step.go ~= nil and not Missing(step)
end

function mount_ui_window:ShowSide(mount)
    local window, isOwned = self.window, mount.m_state ~= Stable.Locked
    local skill = WrapSys.TableLoader_GetEntry("tarvo_resource.ResCardSkillList", (mount.m_resMountWakeUp or mount.m_resMount).skillID)
    local isUsed = skill.ID == WrapSys.GetMountSkillID()
    Stable.ShowAttributes(window, mount.m_resMount, Factor(mount))
    window:SetSprite(window:GetTrans("skill_icon"), skill.icon)
    window:SetLabel(window:GetTrans("skill_name"), skill.name .. " " .. skill.level)
    window:SetLabel(window:GetTrans("skill_text"), skill.describ)
    window:SetActive("btn_skill", isOwned and not isUsed)
    window:SetActive("skill_used", isUsed)
    window:SetActive("btn_along", isOwned)
    window:GetTrans("btn_along"):Find("mark"):SetActive(WrapSys.MountSys_CheckHasShangZhen(mount.id))
    self:ShowStep(mount)
end

function mount_ui_window:ShowStep(mount)
    local window, step = self.window, NextStep(mount)
    window:SetLabel(window:GetTrans("step"), step.text)
    window:SetActive("progress", step.part ~= nil)
    window:GetTrans("progress"):Get("ProgressBar").Value = step.part or 0
    for i = 1, 2 do
        local cell, need = window:GetTrans("need" .. i), (step.needs or {})[i]
        cell:SetActive(need ~= nil)
        if need then
            Stable.ShowNeed(window, cell, need.id, need.num)
        end
    end
    window:RepositionGrid(window:GetTrans("needs"), true)
    window:SetActive("btn_step", step.go ~= nil)
    window:SetLabel(window:GetTrans("btn_step"):Find("label"), step.button and Text(step.button) or "")
end

function mount_ui_window:UpdatePerSecond()
    local mount = self.chosen and WrapSys.MountSys_GetMountDataByID(self.chosen)
    if mount and (mount.m_state == Stable.Training or mount.isTryout) then
        self:ShowStep(mount)
    end
end

function mount_ui_window:Click(name, mount)
    if name == "btn_step" then
        local step = NextStep(mount)
        local item, short = Missing(step)
        if item == BoundDiamonds then
            MallSys.Pay(self.window, item, step.needs[1].num, step.go)
        elseif item then
            WrapSys.BaseUI_ShowTips(EnumText.ET_LacksItem, nil)
            WrapSys.PackSys_ShowItemTips(item, short, Lacking)
        else
            step.go()
        end
    elseif name == "btn_skill" then
        WrapSys.RequestChangeSkill(mount, function() end)
    elseif name == "btn_along" then
        for place, entry in pairs(WrapSys.MountSys_GetMountDataList()) do
            if entry.id == mount.id then
                WrapSys.MountSys_SwitchShangZhen(place)
                break
            end
        end
    end
end

return mount_ui_window
