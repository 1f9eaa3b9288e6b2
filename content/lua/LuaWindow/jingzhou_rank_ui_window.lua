-- All fighters of a battle of Jing, the best first.

jingzhou_rank_ui_window = require("ScriptWindow").Class()
jingzhou_rank_ui_window.event = EEventType.JingZhouBattle_TeamScoreUpdated

require("BattleRow")

local shown

function jingzhou_rank_ui_window:Refresh()
    shown, self.lines = self, {}
    local battle = WrapSys.JingZhouBattleSys_GetBattleInfo()
    for _, line in pairs(battle and WrapSys.JingZhouBattleSys_GetRankInfo() or {}) do
        self.lines[#self.lines + 1] = line
    end
    self.window:SetActive("empty", #self.lines == 0)
    self:List(#self.lines, "jingzhou_rank_ui_window.ShowRow")
end

function jingzhou_rank_ui_window.ShowRow(row, index)
    BattleRow.Show(shown.window, row, shown.lines[index + 1])
end

return jingzhou_rank_ui_window
