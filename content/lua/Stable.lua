-- What the windows of mounts share: the list at the left and the chosen mount on its stage. A page adds ShowSide(mount) and Click(name, mount).

require("LevelPage")

Stable = { Trained = 0, Training = 1, Idle = 2, Locked = 3, TopLevel = 5 }

local Text, Stars = LevelPage.Text, 5
local AttributeTexts = { 2619010, 2619011, 2619012, 2619013, 2619015, 2619016, 2619014 }

-- The page that is open, and the species that both pages show.
local shown, chosen

local function Refresh()
    if shown and not WrapSys.IsNil(shown.window) then
        shown:Show()
    end
end

LuaEvent.Add(EEventType.MountDataChanged, Refresh)
LuaEvent.Add(EEventType.BagChange, Refresh)
LuaEvent.Add(EEventType.EnterMainCityAfterLogin, function() chosen = nil end)

function Stable.Choose(species)
    chosen = species
end

function Stable.Awakening(species, level)
    return WrapSys.TableLoader_GetEntry("tarvo_resource.ResMountWakeUpList", "tarvo_resource.MountWakeUpID", { species, level })
end

function Stable.ShowModel(window, row)
    local node = window:GetTrans("card3dview")
    local view = node:Get("Card3DView") or node:Add("Card3DView")
    view:InitMount(row, window, window:GetTrans("cardTexture"), window:GetTrans("cardpersonRoot"), 1, false)
end

function Stable.Speed(row)
    return row.Num > 1 and Text(4026017, row.Speed // 10, row.Num) or Text(4026016, row.Speed // 10)
end

-- Fills the nodes "line1" and so on: health, attack, defence, magic defence, hit, dodge, critical.
function Stable.ShowLines(window, values, factor)
    for i, value in ipairs(values) do
        local line = window:GetTrans("line" .. i)
        window:SetLabel(line:Find("name"), Text(AttributeTexts[i]))
        window:SetLabel(line:Find("value"), tostring(math.floor(value * factor)))
    end
end

function Stable.ShowAttributes(window, row, factor)
    Stable.ShowLines(window, { row.MaxHP, row.Attack, row.Defense, row.MagicDefense, row.Hit, row.Dodge, row.Crit }, factor)
end

-- Fills a cell with an item and how many of it the player has; says whether they are enough.
function Stable.ShowNeed(window, cell, id, count)
    local owned = WrapSys.PackSys_GetSPItemCountByID(id)
    local colour = owned >= count and "[8fe07a]" or "[ff7a60]"
    window:ShowCell(cell, id, 0)
    window:SetLabel(cell:Find("num"), colour .. (count < 1000 and (owned > 999 and "999+" or owned) .. "[-]/" or "") .. count)
    return owned >= count
end

-- The client finds only the hooks that a class has itself, so it gets copies.
function Stable.Class()
    local made = class()
    for name, member in pairs(Stable) do
        made[name] = member
    end
    return made
end

function Stable:Construct(window)
    self.window = window
end

function Stable:BasePreCreateWindow()
    self.window:RegisterModule(ModuleType.CommonBackgroundModule, "StepTab", false)
end

function Stable:BaseInitWindow(open, state)
    self.window:BaseIniwWindow(open, state)
    if not open then
        shown = shown ~= self and shown or nil
        return
    end
    shown = self
    if not self.list then
        local node = self.window:GetTrans("list")
        self.list, self.rows = node:Add("TarvoLimitScrollView"), {}
        self.list:InitForLua(node, self.window:GetTrans("row"), nil, nil, 1, false)
        self.list:SetInitItemCallLua("Stable.ShowRow")
    end
    -- The rows keep their places while the window is open.
    WrapSys.MountSys_ReloadMountDataList()
    self.species = {}
    for _, mount in pairs(WrapSys.MountSys_GetMountDataList()) do
        self.species[#self.species + 1] = mount.id
    end
    self.chosen = chosen or self.species[1]
    self:Show()
end

function Stable:Show()
    WrapSys.MountSys_ReloadMountDataList()
    local window, mount = self.window, WrapSys.MountSys_GetMountDataByID(self.chosen)
    local row = mount.m_resMount
    self.list:InitItemCount(#self.species)
    Stable.ShowModel(window, row)
    window:SetLabel(window:GetTrans("mount_name"), window:GetCardColorByQuality(row.Quality) .. row.Name)
    window:SetLabel(window:GetTrans("speed"), Stable.Speed(row))
    window:SetLabel(window:GetTrans("label_zdl"), tostring(WrapSys.MountSys_CalMountScore(mount)))
    window:SetLabel(window:GetTrans("about"), mount.m_resMountList[0].Describe)
    for i = 1, Stars do
        window:SetSprite(window:GetTrans("star" .. i), i <= mount.star and "star" or "star_empty")
    end
    self:ShowSide(mount)
end

local function Note(mount)
    if mount.m_state == Stable.Locked then
        return Text(4026012)
    elseif mount.isTryout then
        return Text(4026014)
    elseif mount.m_state == Stable.Training then
        return Text(4026015)
    end
    return mount.m_resMountWakeUp and mount.m_resMountWakeUp.name or Text(4026013, mount.adv)
end

function Stable.ShowRow(node, index)
    local species = shown and shown.species[index + 1]
    if not species then
        return
    end
    local window, mount = shown.window, WrapSys.MountSys_GetMountDataByID(species)
    shown.rows[node] = species
    window:SetSprite(node:Find("paper"), species == shown.chosen and "row_selected" or "row")
    window:SetSprite(node:Find("icon"), mount.m_resMount.Icon)
    window:SetQulity(node:Find("quality"), mount.m_resMount.Quality, false)
    window:SetLabel(node:Find("name"), (mount.m_state == Stable.Locked and "[8a7a66]" or "") .. mount.m_resMount.Name)
    window:SetLabel(node:Find("note"), Note(mount))
    node:Find("along"):SetActive(WrapSys.MountSys_CheckHasShangZhen(species))
    node:Find("dot"):SetActive(not mount.isTryout and shown:CanGrow(mount))
end

function Stable:BaseHandleWidgetClick(button)
    if self.rows[button] then
        self.chosen, chosen = self.rows[button], self.rows[button]
        self:Show()
    else
        self:Click(button.Name, WrapSys.MountSys_GetMountDataByID(self.chosen))
    end
end

return Stable
