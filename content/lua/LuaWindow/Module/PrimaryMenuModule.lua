-- The menu of the main screen: the functions in rows, and below them what has to do with the game itself.

local MenuEntries = require("MenuEntries")

local PrimaryMenuModule = class()

local Width, Height, Edge, FewestColumns, MostColumns = 88, 90, 14, 4, 7

-- Gets the node that the menu stands on: its lower right corner.
function PrimaryMenuModule:Construct(place)
    self.place = place
end

function PrimaryMenuModule:BaseCreateModule()
    self.entries = MenuEntries.New(self.place, false)
end

function PrimaryMenuModule:BaseInitModule(open)
    if not open then
        return
    end
    local shown = self.entries:Show(true)
    local columns = math.min(math.max(FewestColumns, (#shown + 3) // 4), MostColumns)
    local rows = (#shown + columns - 1) // columns
    local width, height = columns * Width + 2 * Edge, (rows + 1) * Height + 2 * Edge
    for i, node in ipairs(shown) do
        node.LocalPosition = { Edge - width + ((i - 1) % columns + 0.5) * Width, height - Edge - ((i - 1) // columns + 0.5) * Height + 4 }
    end
    local board = self.place:Find("board")
    board:Get("Sprite").Size = { width, height }
    -- A click between two icons is none on the ground behind.
    local box = board:Get("BoxCollider")
    box.Size, box.Center = { width, height, 1 }, { -width / 2, height / 2, 0 }
    self.place:Find("line"):Get("Sprite").Width = width - 2 * Edge
end

function PrimaryMenuModule:BaseHandleWidgetClick(button)
    if button.Name == "btn_settings" then
        WrapSys.PortraitSys_ShowPortraitInfoWindow(true)
    elseif button.Name == "btn_first_steps" then
        self:ShowFirstSteps()
    elseif button.Name == "btn_login" then
        WrapSys.HandleErrorWindow_Ask(WrapSys.TextData_GetText(991007), function()
            WrapSys.EventSys_AddEventNow(EEventType.UI_Msg_LoginOut)
        end)
    elseif button.Name == "btn_leave" then
        WrapSys.GameRoot_AskToQuit()
    else
        self.entries:Press(button)
    end
end

function PrimaryMenuModule:ShowFirstSteps()
    WrapSys.TaskSys_LeaveForPage()
    local screen = self.entries.screen
    screen:GetTrans("first_steps"):Get("FirstSteps"):Begin()
    screen:HandleFightSysSwitch()
end

return PrimaryMenuModule
