-- The buttons that lead to the game's functions, made from the rows of ResPrimaryIconList. The menu and the top of the screen each have some.

local MenuEntries = class()

local Graph, NobodyReaches, LevelText = 1, 101, 4015020

-- The generals look first whether they are up to date, and the auctions which of them was seen last.
local Openers = { fujiang = WrapSys.CCardSys_OpenCardSysWindow, ico_trade = WrapSys.SaleSys_Show }

function MenuEntries:Construct(place, isResident)
    self.screen = place:Get("LuaModule").windowRoot
    self.list = {}
    for _, row in pairs(WrapSys.PrimarySysBtn_GetOpenBtn()) do
        if (row.is_resident == 1) == isResident then
            self.list[#self.list + 1] = { row = row }
        end
    end
    table.sort(self.list, function(a, b) return a.row.sort < b.row.sort end)
    local pattern = place:Find("entry")
    for _, entry in ipairs(self.list) do
        local node = pattern:Copy(place)
        node.Name = entry.row.btnName
        self.screen:SetSprite(node:Find("icon"), entry.row.sIconPic)
        entry.node = node
    end
end

-- Shows those that are open, and the locked ones too if asked. Gives their nodes.
function MenuEntries:Show(withLocked)
    local shown = {}
    for _, entry in ipairs(self.list) do
        local id, node = entry.row.openLevel, entry.node
        local level = id == 0 and 0 or WrapSys.OpenFunctionAdvanceSys_GetConditionLevelByID(id)
        local isOpen = id == 0 or WrapSys.OpenFunctionAdvanceSys_CheckConditionFitById(id)
        node:SetActive(isOpen or (withLocked and level < NobodyReaches and WrapSys.ConstantsData_CheckFunctionIsOn(id)))
        if node.OwnActive then
            shown[#shown + 1] = node
            node:Find("lock"):SetActive(not isOpen)
            self.screen:SetGray(node:Find("icon"), not isOpen)
            self.screen:SetLabel(node:Find("label"), entry.row.IconName)
            self.screen:SetLabel(node:Find("lock"):Find("level"), WrapSys.TextData_GetText(LevelText, { tostring(level) }))
            if isOpen then
                WrapSys.RedPointSys_BindGraphNodeTrans(Graph, node.Name, node:Find("redPoint"), true, "")
            else
                WrapSys.RedPointSys_UnBindGraphNodeTrans(Graph, node.Name, node:Find("redPoint"), "")
                node:Find("redPoint"):SetActive(false)
            end
        end
    end
    return shown
end

-- A locked function says when it opens.
function MenuEntries:Press(button)
    for _, entry in ipairs(self.list) do
        if entry.node == button then
            local id, open = entry.row.openLevel, Openers[entry.row.btnName]
            local isOpen = WrapSys.OpenFunctionAdvanceSys_CheckConditionFitById(id)
            if isOpen then
                WrapSys.TaskSys_LeaveForPage()
            end
            if isOpen and open then
                open()
            else
                WrapSys.OpenFunctionAdvanceSys_TryOpenWindowForFunctionId(id, 0)
            end
        end
    end
end

return MenuEntries
