-- What the windows about one costume have in common.

local CostumeCard = { Artifact = 3 }

local Own = -1

-- Writes its bonuses, and lets the hero try it on unless it is one for the artifact.
function CostumeCard.Show(window, row, between)
    local lines = {}
    for _, line in pairs(WrapSys.FashionSys_GetFashionAttributesByID(row.ID)) do
        lines[#lines + 1] = line
    end
    window:SetLabel(window:GetTrans("bonuses"), table.concat(lines, between))
    window:GetTrans("playerroot"):SetActive(row.is_fashion ~= CostumeCard.Artifact)
    if row.is_fashion ~= CostumeCard.Artifact then
        window:InitPlayerAndWingModel(Own, row.ID, 0, window:GetTrans("PlayerControl"), RessStorgeType.RST_Never, nil, true, 0, 1, 1, "")
    end
end

return CostumeCard
