-- What the windows of pets share: one on its stand, its gifts and its skills.

require("LevelPage")

PetCard = {
    Gifts = { "atk", "max_hp", "def", "magic_def", "crit" },
    Captions = { 2307, 2306, 2309, 2310, 2313 },
}

local Text, Skills = LevelPage.Text, 5

-- The best that a kind can become, as a pet that nobody owns.
function PetCard.Ideal(row)
    local pet = { petID = { id = row.ID, idx = 0 }, name = row.name, level = row.limitLevel, growth = row.growthmax, aptitude = {}, inborn_skills = {}, random_skills = {} }
    for i, most in ipairs({ row.attackmax, row.HPmax, row.defensemax, row.magicDefensemax, row.critmax }) do
        pet.aptitude[i] = { attributename = PetCard.Gifts[i], cur = most, max = most }
    end
    for _, skill in pairs(WrapSys.TableLoader_GetEntry("tarvo_resource.ResMonsterList", row.monsterid).skill) do
        table.insert(pet.inborn_skills, skill)
    end
    for _, skill in pairs(row.randomskill) do
        table.insert(pet.random_skills, skill.id)
    end
    return pet
end

function PetCard.Skill(id)
    local strike = WrapSys.TableLoader_GetEntry("tarvo_resource.ResSkillList", id)
    if strike then
        return { name = strike.Name, icon = strike.SkillIcon, quality = strike.quality, text = strike.Describe, kind = Text(4030022) }
    end
    local trait = WrapSys.TableLoader_GetEntry("tarvo_resource.ResPetSkillList", id)
    return trait and { name = trait.name, icon = trait.icon, quality = trait.quality, text = trait.describ, kind = Text(4030023) }
end

function PetCard.ShowHead(window, node, row)
    window:SetSprite(node:Find("icon"), row.head)
    window:SetQulity(node:Find("quality"), row.quality, false)
end

-- Fills the pieces "pet_stand" and "pet_gifts".
function PetCard.Show(page, pet)
    local window, data = page.window, WrapSys.PetSys_Reckon(pet)
    local row, node = data.m_petCfg, window:GetTrans("card3dview")
    if page.modelOf ~= row.ID then
        page.modelOf = row.ID
        local view = node:Get("Card3DView") or node:Add("Card3DView")
        view:InitPet(row.ID, window, window:GetTrans("cardTexture"), window:GetTrans("cardpersonRoot"), 1, false, 1)
    end
    page:Label("pet_name", window:GetCardColorByQuality(row.quality) .. pet.name)
    page:Label("kind", Text(4030028 + row.attrtype))
    page:Label("about", row.describe)
    page:Label("label_zdl", data.m_fight)
    for i = 1, Skills do
        local slot, id = window:GetTrans("skill" .. i), i <= #data.skills and data.skills[i - 1]
        local skill = id and PetCard.Skill(id)
        slot:SetActive(skill and true or false)
        if skill then
            PetCard.ShowHead(window, slot, { head = skill.icon, quality = skill.quality })
            window:InitToolShowPetSkill(slot, id, false)
        end
    end
    window:RepositionGrid(window:GetTrans("skills"), true)
    for i, name in ipairs(PetCard.Gifts) do
        local line, gift = window:GetTrans("gift" .. i), data:GetAptitude(name)
        PetCard.ShowLine(window, line, Text(PetCard.Captions[i]), math.floor(data:GetAttribute(name)), gift.cur, gift.max)
    end
    PetCard.ShowLine(window, window:GetTrans("gift6"), Text(4030007), "", pet.growth, row.growthmax)
end

function PetCard.ShowLine(window, line, caption, value, has, most)
    window:SetLabel(line:Find("name"), caption)
    window:SetLabel(line:Find("value"), tostring(value))
    window:SetLabel(line:Find("bar"):Find("label"), has .. "/" .. most)
    line:Find("bar"):Get("ProgressBar").Value = has / most
end

return PetCard
