-- A new star for a legend weapon. The parameter is the key of the step that it has reached.

chibangupinfo_ui_window = require("ScriptWindow").Class()

local Lines = 4

function chibangupinfo_ui_window:InitParam(key)
    self.key = key
end

function chibangupinfo_ui_window:Refresh()
    local window, key = self.window, self.key
    if not key then
        return
    end
    local weapon = WrapSys.TableLoader_GetEntry("tarvo_resource.ResLegendWeaponList", key.type)
    window:SetSprite(window:GetTrans("picture"), weapon.icon)
    self:Label("weapon", weapon.name)
    self:Label("stars", string.rep("s", key.star))
    -- Names and values in turn; the first pair is the power.
    local now = WrapSys.LegendWeaponSys_GetAttributes(key.type, key.grade, key.star)
    local before = WrapSys.LegendWeaponSys_GetAttributes(key.type, key.grade, key.star - 1)
    for i = 1, Lines do
        local line = window:GetTrans("line" .. i)
        window:SetLabel(line, now[2 * i] .. now[2 * i + 1])
        window:SetLabel(line:Find("gain"), "+" .. tonumber(now[2 * i + 1]) - tonumber(before[2 * i + 1]))
    end
end

function chibangupinfo_ui_window:Click()
    self:Close()
end

return chibangupinfo_ui_window
