-- Names the function that opens next, and lets the icons of those that have opened fly to their places.

local PrimaryNextFunctionModule = class()

local OpensAtText, MostFlights = 4015021, 3

-- What the player has seen of his functions. The main screen is made anew after each level, and much opens there.
local seen = { waiting = {} }

function PrimaryNextFunctionModule:Construct(place)
    self.place = place
    self.levelUp = function() self:Announce() end
end

function PrimaryNextFunctionModule:BaseCreateModule()
    self.screen = self.place:Get("LuaModule").windowRoot
    LuaEvent.Add(EEventType.UI_Msg_PlayerLvUp, self.levelUp)
end

function PrimaryNextFunctionModule:BaseDestroyModule()
    LuaEvent.Remove(EEventType.UI_Msg_PlayerLvUp, self.levelUp)
end

function PrimaryNextFunctionModule:BaseInitModule(open)
    if open then
        self:Announce()
    end
end

function PrimaryNextFunctionModule:BaseHandleWidgetClick()
    if self.coming then
        WrapSys.BaseUI_ShowTips(0, self.coming.text)
    end
end

function PrimaryNextFunctionModule:Announce()
    -- The main screen of levels has no functions to point at.
    if WrapSys.IsNil(self.place) or self.screen.m_currentWindowEnum ~= TarvoWindowEnum.primary_ui_window then
        return
    end
    local level, hero, name = WrapSys.CAccMgr_Level, WrapSys.CAccMgr_RID, WrapSys.CAccMgr_Name
    -- Another server may have given the same number to another hero.
    if hero ~= seen.hero or name ~= seen.name or level < seen.level then
        seen = { hero = hero, name = name, level = level, waiting = {} }
    end
    for _, row in pairs(WrapSys.FuncOpenNoticeSys_GetFuncData()) do
        if row.ConditionLevel > seen.level and row.ConditionLevel <= level and row.destination ~= "" then
            table.insert(seen.waiting, row)
            if #seen.waiting > MostFlights then
                table.remove(seen.waiting, 1)
            end
        end
    end
    seen.level = level
    self:ShowComing()
    self:FlyNext()
end

function PrimaryNextFunctionModule:ShowComing()
    local card = self.place:Find("card")
    self.coming = WrapSys.OpenFunctionAdvanceSys_GetNextOpenFunciton()
    card:SetActive(self.coming ~= nil and self.coming.ConditionLevel <= 100)
    if card.OwnActive then
        self.screen:SetSprite(card:Find("icon"), self.coming.SmallIcon)
        self.screen:SetLabel(card:Find("name"), self.coming.Function)
        self.screen:SetLabel(card:Find("when"), WrapSys.TextData_GetText(OpensAtText, { tostring(self.coming.ConditionLevel) }))
    end
end

-- One after the other, each when the player looks at the main screen.
function PrimaryNextFunctionModule:FlyNext()
    if self.isFlying or #seen.waiting == 0 then
        return
    end
    self.isFlying = true
    local function isOver()
        return WrapSys.IsNil(self.place) or seen.hero ~= WrapSys.CAccMgr_RID or #seen.waiting == 0
    end
    WrapSys.CreateCoroutineByConditionAndContent(function() return isOver() or (self.screen.m_open and WrapSys.OpenFunctionAdvanceSys_CanAnnounce()) end, function()
        self.isFlying = false
        if not isOver() then
            local row = table.remove(seen.waiting, 1)
            local target = self.screen.Node:FindDeep(row.destination)
            WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.message_ui_window, true, 0, "")
            WrapSys.EventSys_AddEventNow(EEventType.UI_Msg_InMainCityWindow)
            WrapSys.EventSys_AddEventNow(EEventType.UI_Msg_HandleNewFunctionOpen, row.ID, target and target.Active and target or self.screen:GetTrans("allFunction", "icon"))
            self:FlyNext()
        end
    end)
end

return PrimaryNextFunctionModule
