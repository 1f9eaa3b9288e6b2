-- Fills a piece "rank_card" with a rank title.

local RankCard = {}

local NoneText, PowerText = 4028105, 4028020
local Bonuses = { { "maxHP", 2619010 }, { "attack", 2619011 }, { "defense", 2619012 } }

function RankCard.Show(window, card, id)
    local rank = WrapSys.CPlayerTitleSys_getTouxianInfoById(id)
    local lines = { WrapSys.TextData_GetText(PowerText) .. " [f8dd94]" .. (rank and rank.score or 0) .. "[-]" }
    for _, bonus in ipairs(Bonuses) do
        lines[#lines + 1] = WrapSys.TextData_GetText(bonus[2]) .. "[4be432]+" .. (rank and rank[bonus[1]] or 0) .. "[-]"
    end
    window:SetLabel(card:Find("name"), rank and rank.name or WrapSys.TextData_GetText(NoneText))
    WrapSys.CPlayerTitleSys_SetTitleColor(card:Find("name"), rank and rank.namecolor1 or "")
    window:SetLabel(card:Find("bonuses"), table.concat(lines, "\n"))
end

return RankCard
