-- The functions that stand at the top of the main screen, from right to left.

local MenuEntries = require("MenuEntries")

local PrimaryTopModuleModule = class()

local Width, Height, Columns = 76, 84, 6

function PrimaryTopModuleModule:Construct(place)
    self.place = place
    self.refresh = function() self:BaseInitModule(true) end
end

function PrimaryTopModuleModule:BaseCreateModule()
    self.entries = MenuEntries.New(self.place, true)
    LuaEvent.Add(EEventType.UI_Msg_PlayerLvUp, self.refresh)
    LuaEvent.Add(EEventType.RefreshTopModule, self.refresh)
end

function PrimaryTopModuleModule:BaseDestroyModule()
    LuaEvent.Remove(EEventType.UI_Msg_PlayerLvUp, self.refresh)
    LuaEvent.Remove(EEventType.RefreshTopModule, self.refresh)
end

function PrimaryTopModuleModule:BaseInitModule(open)
    if open and not WrapSys.IsNil(self.place) then
        for i, node in ipairs(self.entries:Show(false)) do
            node.LocalPosition = { -((i - 1) % Columns) * Width, -((i - 1) // Columns) * Height }
        end
    end
end

function PrimaryTopModuleModule:BaseHandleWidgetClick(button)
    self.entries:Press(button)
end

return PrimaryTopModuleModule
