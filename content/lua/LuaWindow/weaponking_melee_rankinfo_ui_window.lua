-- Everybody in the melee, the best first.

weaponking_melee_rankinfo_ui_window = require("ScriptWindow").Class()

local function Fill(window, row, item)
    window:SetLabel(row:Find("rank"), tostring(item.rank))
    window:SetLabel(row:Find("name"), item.name)
    window:SetLabel(row:Find("guild"), item.guild_name)
    window:SetLabel(row:Find("score"), tostring(item.score))
end

function weaponking_melee_rankinfo_ui_window.ShowRow(row, index)
    local own = weaponking_melee_rankinfo_ui_window.open
    Fill(own.window, row, WrapSys.WeaponKingSys_RankInfoList[index])
end

function weaponking_melee_rankinfo_ui_window:Refresh()
    weaponking_melee_rankinfo_ui_window.open = self
    local list, own = WrapSys.WeaponKingSys_RankInfoList, WrapSys.WeaponKingSys_MyRankInfo
    self:List(list and #list or 0, "weaponking_melee_rankinfo_ui_window.ShowRow")
    self.window:GetTrans("own"):SetActive(own ~= nil)
    if own then
        Fill(self.window, self.window:GetTrans("own"), own)
    end
end

return weaponking_melee_rankinfo_ui_window
