-- Feeds a piece that a general wears with spare pieces and scraps, until it gains a star.

require("GeneralPage")

card_equip_star_ui_window = class(GeneralPage)

local SLOTS, ALL_STARS, NOTHING_CHOSEN, BETTER_FOOD = 6, 4025050, 4025036, 4025058
local shown

function card_equip_star_ui_window:BaseCreateWindow()
    local node, cell = self.window:GetTrans("list"), self.window:GetTrans("templates", "cell")
    self.list = node:Add("TarvoLimitScrollView")
    self.list:InitForLua(node, cell, { 102, 100 }, { 4, 4 }, 1, false)
    self.list:SetInitItemCallLua("card_equip_star_ui_window.ShowFood")
end

-- Begins anew, with nothing chosen.
function card_equip_star_ui_window:Show()
    shown, self.worn, self.food = self, {}, {}
    for _, piece in pairs(WrapSys.CardEquip_GetListEquipByCard(self.general)) do
        self.worn[piece.m_int_pos] = piece
    end
    -- The place that was chosen may be empty: then the first piece is shown.
    for slot = 1, SLOTS do
        self.slot = self.worn[self.slot] and self.slot or slot
    end
    for _, scrap in pairs(WrapSys.CardEquip_GetListStarUpCardEquipFragmentMaterial()) do
        if scrap.m_own > 0 then
            table.insert(self.food, { row = scrap.m_resItem, owned = scrap.m_own, chosen = 0 })
        end
    end
    for _, piece in pairs(WrapSys.CardEquip_GetListStarUpCardEquipMaterial()) do
        table.insert(self.food, { row = piece.m_resItem, piece = piece, owned = 1, chosen = 0 })
    end
    table.sort(self.food, function(a, b)
        if a.row.score ~= b.row.score then
            return a.row.score < b.row.score
        end
        return a.row.ID < b.row.ID
    end)
    for slot = 1, SLOTS do
        local node = self.window:GetTrans("worn" .. slot)
        self:ShowPiece(node, self.worn[slot])
        self:Switch(node, "select", slot == self.slot)
    end
    self.window:SetActive(self.window:GetTrans("empty"), #self.food == 0)
    self:ShowChoice()
end

function card_equip_star_ui_window:ShowPiece(node, piece)
    self.window:SetActive(node, piece ~= nil)
    if piece then
        self.window:SetItemIcon(node, "icon", "quality", piece.m_ID.m_id, 0)
        self:Write(node, "stars", self.window:GetEquipStarText(piece.m_star))
    end
end

function card_equip_star_ui_window:Chosen()
    local sum = 0
    for _, food in ipairs(self.food) do
        sum = sum + food.chosen * food.row.starvalue
    end
    return sum
end

function card_equip_star_ui_window:ShowChoice()
    self.list:InitItemCount(#self.food, false)
    local root, piece = self.window:GetTrans("piece"), self.worn[self.slot]
    self.window:SetActive(root, piece ~= nil)
    if not piece then
        return
    end
    local chosen = self:Chosen()
    local after = WrapSys.CardEquip_GetNextCardEquipByExp(piece, math.max(chosen, piece.m_need_exp))
    self:Write(root, "name", self.window:GetCardColorByQuality(piece.m_resItem.quality) .. piece.m_resItem.name)
    self:ShowPiece(self:Find(root, "now"), piece)
    self:ShowPiece(self:Find(root, "after"), after)
    local fed, needed = piece.m_exp + chosen, piece.m_exp + piece.m_need_exp
    self.window:SetSlider(self:Find(root, "fed"), piece.m_isMaxStar and 1 or fed / needed, nil)
    self:Write(root, "fed", piece.m_isMaxStar and WrapSys.TextData_GetText(ALL_STARS) or fed .. "/" .. needed)
    local lines = {}
    for kind, value in pairs(piece.m_dic_attribute) do
        if value > 0 then
            local gain = after.m_dic_attribute[kind] - value
            table.insert(lines, WrapSys.CardEquip_GetAttrStrByAttr(kind) .. " " .. value .. (gain > 0 and " [4be432]+" .. gain or ""))
        end
    end
    self:WriteLines(root, lines, 4)
    self.window:SetGray(self:Find(root, "btn_feed"), chosen == 0, false)
end

function card_equip_star_ui_window.ShowFood(node, index)
    local food = shown.food[index + 1]
    node.Name = "food" .. index + 1
    shown.window:SetItemIcon(node, "icon", "quality", food.row.ID, 0)
    shown:Write(node, "num", food.piece and "" or food.chosen .. "/" .. food.owned)
    shown:Write(node, "stars", food.piece and shown.window:GetEquipStarText(food.piece.m_star) or "")
    shown:Switch(node, "select", food.chosen > 0)
end

-- The plainest food that is enough for the next star.
function card_equip_star_ui_window:Pick(piece)
    local missing = piece.m_need_exp
    for _, food in ipairs(self.food) do
        food.chosen = math.min(food.owned, math.max(math.ceil(missing / food.row.starvalue), 0))
        missing = missing - food.chosen * food.row.starvalue
    end
end

function card_equip_star_ui_window:Feed(piece, isSure)
    local pieces, scraps = {}, {}
    for _, food in ipairs(self.food) do
        if food.chosen > 0 then
            if food.piece and food.row.score > piece.m_resItem.score and not isSure then
                return WrapSys.HandleErrorWindow_Ask(WrapSys.TextData_GetText(BETTER_FOOD), function() self:Feed(piece, true) end)
            end
            table.insert(food.piece and pieces or scraps, food.piece or { id = food.row.ID, num = food.chosen })
        end
    end
    if #pieces + #scraps == 0 then
        return self.Tell(NOTHING_CHOSEN)
    end
    WrapSys.CardEquip_SendStarUp(piece, pieces, scraps, function()
        WrapSys.AudioSys_PlayEffect("UI/UI_effect_1")
        if self.open then
            self:Show()
        end
    end)
end

function card_equip_star_ui_window:BaseHandleWidgetClick(button)
    local kind, number = button.Name:match("^(%a+)(%d+)$")
    local piece = self.worn[self.slot]
    if kind == "worn" then
        self.slot = tonumber(number)
        self:Show()
    elseif not piece or not (kind == "food" or button.Name == "btn_pick" or button.Name == "btn_feed") then
        return
    elseif piece.m_isMaxStar then
        self.Tell(ALL_STARS)
    elseif button.Name == "btn_feed" then
        self:Feed(piece)
    else
        if kind == "food" then
            local food = self.food[tonumber(number)]
            food.chosen = food.chosen < food.owned and self:Chosen() < piece.m_max_exp and food.chosen + 1 or 0
        else
            self:Pick(piece)
        end
        self:ShowChoice()
    end
end

return card_equip_star_ui_window
