-- A fighter in a ranking of the battle of Jing.

BattleRow = {}

function BattleRow.IsAgainstRobots()
    local battle = WrapSys.JingZhouBattleSys_GetBattleInfo()
    local own = battle and battle.myInfo and battle.myInfo.info
    return own ~= nil and own.isHero
end

function BattleRow.Name(line)
    return "[" .. (line.teamId == 1 and "ff9a86" or "9ad0ff") .. "]" .. line.playerName .. "[-]"
end

function BattleRow.Show(window, row, line)
    row:Find("red"):SetActive(line.teamId == 1)
    row:Find("blue"):SetActive(line.teamId ~= 1)
    row:Find("own"):SetActive(line.isHero or line.playerId == WrapSys.CAccMgr_RID)
    window:SetLabel(row:Find("place"), tostring(line.rank))
    window:SetLabel(row:Find("name"), BattleRow.Name(line))
    window:SetLabel(row:Find("kills"), tostring(line.kills))
    window:SetLabel(row:Find("best"), tostring(line.maxCombo))
    window:SetLabel(row:Find("points"), tostring(line.score))
end

return BattleRow
