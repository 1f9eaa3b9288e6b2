-- The pets: those that the player has, then the kinds still to come; the chosen one can be fed.

require("PetCard")

chongwu_ui_window = require("ScriptWindow").Class()
chongwu_ui_window.event = EEventType.RefreshPetData

local Text, Lacking, shown = LevelPage.Text, 10, nil

function chongwu_ui_window:BasePreCreateWindow()
    self.window:RegisterModule(ModuleType.CommonBackgroundModule, "StepTab", false)
end

function chongwu_ui_window:Opened()
    self.modelOf = nil
end

local function IsOwned(pet)
    return pet.petID.idx > 0
end

function chongwu_ui_window:Refresh()
    local window, owned = self.window, {}
    shown, self.pets = self, {}
    for place, pet in ipairs(PetSys.All()) do
        self.pets[place], owned[pet.petID.id] = pet, true
    end
    for _, row in ipairs(LevelPage.Rows("ResPetList")) do
        self.pets[#self.pets + 1] = not owned[row.ID] and PetCard.Ideal(row) or nil
    end
    self.pet = self.pets[1]
    for _, pet in ipairs(self.pets) do
        self.pet = PetSys.KeyOf(pet.petID) == PetSys.chosen and pet or self.pet
    end
    local pet = self.pet
    self:List(#self.pets, "chongwu_ui_window.ShowRow")
    PetCard.Show(self, pet)
    window:SetActive("care", IsOwned(pet))
    window:SetActive("promise", not IsOwned(pet))
    local row = PetSys.Row(pet.petID.id)
    local hasEgg = WrapSys.PackSys_GetSPItemCountByID(row.callupitem) > 0
    self:Label("when", Text(hasEgg and 4030032 or 4030008, row.limitLevel))
    if IsOwned(pet) then
        local needed = WrapSys.TableLoader_GetEntry("tarvo_resource.ResPetModelList", pet.level).exp
        PetCard.ShowLine(window, window:GetTrans("experience"), Text(4030002, pet.level), "", pet.exp, needed)
        for name, food in pairs({ bone = PetSys.Bone, ginseng = PetSys.Ginseng, mushroom = PetSys.Mushroom }) do
            window:ShowCell(window:GetTrans(name), food, 0)
            window:SetLabel(window:GetTrans(name):Find("num"), tostring(WrapSys.PackSys_GetSPItemCountByID(food)))
        end
    end
end

function chongwu_ui_window.ShowRow(node, index)
    local window, pet = shown.window, shown.pets[index + 1]
    shown.rows[node] = pet
    PetCard.ShowHead(window, node, PetSys.Row(pet.petID.id))
    window:SetSprite(node:Find("paper"), pet == shown.pet and "row_selected" or "row")
    window:SetLabel(node:Find("name"), (IsOwned(pet) and "" or "[8a7a66]") .. pet.name)
    window:SetLabel(node:Find("note"), IsOwned(pet) and Text(4030002, pet.level) or Text(4030003))
    node:Find("along"):SetActive(PetSys.PlaceOf(pet) ~= nil)
    node:Find("dot"):SetActive(PetSys.IsHungry(pet))
end

function chongwu_ui_window:Feed(food, gift, isAll)
    if WrapSys.PackSys_GetSPItemCountByID(food) == 0 then
        return WrapSys.PackSys_ShowItemTips(food, 1, Lacking)
    end
    PetSys.Feed(self.pet, food, gift, isAll)
end

function chongwu_ui_window:Click(name, button)
    local gift = PetCard.Gifts[tonumber(name:match("^raise(%d)$"))]
    if self.rows[button] then
        PetSys.chosen = PetSys.KeyOf(self.rows[button].petID)
        self:Refresh()
    elseif name == "btn_team" then
        WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.luaWindow, true, 0, "chongwu_shangzhen_ui_window")
    elseif name == "btn_feed" or name == "btn_feed_all" then
        self:Feed(PetSys.Bone, nil, name == "btn_feed_all")
    elseif gift or name == "raise6" then
        self:Feed(gift and PetSys.Ginseng or PetSys.Mushroom, gift)
    end
end

return chongwu_ui_window
