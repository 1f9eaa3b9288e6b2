-- A mount's gear, and the stars that it wins with it.

require("Stable")

mount_starUp_ui_window = Stable.Class()

local Text, Slots, AsMountGear, IncompleteText = LevelPage.Text, 4, 3, 4026028

-- The tip of a piece that has just been composed offers to fit it.
LuaEvent.Add(EEventType.MountTipsWindowRefresh, function(piece) WrapSys.PackSys_ShowItemTips(piece, 1, AsMountGear) end)

function mount_starUp_ui_window:CanGrow(mount)
    return mount.gotEnoughStarUp or mount.canEquip
end

function mount_starUp_ui_window:ShowSide(mount)
    local window, star = self.window, not mount.isTryout and mount.m_resEquip
    window:SetActive("gear", star and true or false)
    if not star then
        window:SetLabel(window:GetTrans("step"), Text(4026030))
        return
    end
    local isTop = mount.star >= WrapSys.MountSys_GetMountMaxStar(mount.id)
    for pos = 1, Slots do
        local cell, piece, isWorn = window:GetTrans("slot" .. pos), star.Equipment[pos - 1], WrapSys.MountSys_CheckIsEquip(mount, pos)
        window:SetSprite(cell:Find("icon"), WrapSys.PackSys_GetResItem(piece).icon)
        window:SetQulity(cell:Find("quality"), isWorn and WrapSys.PackSys_GetResItem(piece).quality or 0, false)
        window:SetGray(cell:Find("icon"), not isWorn)
        cell:Find("plus"):SetActive(not isWorn)
        cell:Find("dot"):SetActive(not isWorn and WrapSys.PackSys_GetSPItemCountByID(piece) + WrapSys.PackSys_ComposeItemMaxNum(piece) > 0)
    end
    local sums = { star.maxHP, star.attack, star.defense, star.magicDefense }
    for _, worn in pairs(mount.m_equipList) do
        local piece = WrapSys.TableLoader_GetEntry("tarvo_resource.ResMountEquipStateList", worn.id)
        sums = { sums[1] + piece.maxHP, sums[2] + piece.attack, sums[3] + piece.defense, sums[4] + piece.magicDefense }
    end
    Stable.ShowLines(window, sums, 1)
    window:SetLabel(window:GetTrans("step"), Text(isTop and 4026029 or mount.gotEnoughStarUp and 4026039 or IncompleteText))
    window:SetActive("btn_star", not isTop)
    window:SetGray(window:GetTrans("btn_star"), not mount.gotEnoughStarUp, false)
end

function mount_starUp_ui_window:Click(name, mount)
    local pos = tonumber(name:match("^slot(%d)$"))
    if pos and WrapSys.MountSys_CheckIsEquip(mount, pos) then
        WrapSys.PackSys_ShowItemTips(mount.m_resEquip.Equipment[pos - 1])
    elseif pos then
        WrapSys.MountSys_MountEquipInfoSet(mount.id, pos)
        WrapSys.PackSys_ShowItemTips(mount.m_resEquip.Equipment[pos - 1], 1, AsMountGear)
    elseif name == "btn_star" and not mount.gotEnoughStarUp then
        WrapSys.BaseUI_ShowTips(IncompleteText, nil)
    elseif name == "btn_star" then
        WrapSys.MountSys_MountStarUp(mount.id, function()
            WrapSys.BaseUI_ShowTips(4027013, nil)
            WrapSys.EventSys_AddEvent(EEventType.MountDataChanged, nil, nil)
        end)
    end
end

return mount_starUp_ui_window
