-- Who fights: the places of the team above, all pets below.

require("PetCard")

chongwu_shangzhen_ui_window = require("ScriptWindow").Class()
chongwu_shangzhen_ui_window.event = EEventType.RefreshPetData

local Text, Room = LevelPage.Text, 10

function chongwu_shangzhen_ui_window:ShowPet(node, pet)
    self.rows[node] = pet
    node:Find("pet"):SetActive(pet ~= nil)
    if pet then
        PetCard.ShowHead(self.window, node:Find("pet"), PetSys.Row(pet.petID.id))
        self.window:SetLabel(node:Find("pet"):Find("level"), tostring(pet.level))
    end
end

function chongwu_shangzhen_ui_window:Refresh()
    local window, team, pets = self.window, PetSys.GetFightPetInfoList(), PetSys.All()
    for place = 1, PetSys.Slots do
        local node, pet, level = window:GetTrans("place" .. place), team[place], PetSys.SlotLevel(place)
        local isLocked = WrapSys.CAccMgr_Level < level
        self:ShowPet(node, pet)
        node:Find("lock"):SetActive(isLocked)
        node:Find("btn_ahead"):SetActive(pet ~= nil and place > 1)
        window:SetLabel(node:Find("caption"), pet and pet.name or isLocked and Text(2610693, level) or Text(4030010))
    end
    for i = 1, Room do
        local node = window:GetTrans("owned" .. i)
        node:SetActive(pets[i] ~= nil)
        self:ShowPet(node, pets[i])
        node:Find("along"):SetActive(pets[i] ~= nil and PetSys.PlaceOf(pets[i]) ~= nil)
    end
    window:RepositionGrid(window:GetTrans("kennel"), true)
    self:Label("hint", Text(#pets > 0 and 4030013 or 4030016))
end

function chongwu_shangzhen_ui_window:Click(name, button)
    if name == "btn_ahead" then
        local id = self.rows[button.Parent].petID
        PetSys.PetSetTeamToFirst(id.id, id.idx)
    elseif self.rows[button] then
        PetSys.Toggle(self.rows[button])
    end
end

return chongwu_shangzhen_ui_window
