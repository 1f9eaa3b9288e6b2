-- The mini heroes: those of the player, then the kinds that somebody could still take in. State 1 is at Granny Bao's, where that is done.

MiniHero_collection_ui_window = require("ScriptWindow").Class()
MiniHero_collection_ui_window.event = { EEventType.ActiveStateChange, EEventType.MIniHeroNameChanged, EEventType.MiniHeroTravelStateChange, EEventType.MiniHeroNewAdd }

local Text, AtGrannys, FirstStory, Rooms = LevelPage.Text, 1, 4030951, 1300001
local shown

function MiniHero_collection_ui_window:Opened(state)
    self.isAtGrannys, self.modelOf, self.chosen = state == AtGrannys, nil, self.chosen or 1
end

local function Note(entry)
    if not entry.isOwned then
        return Text(4030943)
    end
    return Text(not entry.hero.isActive and 4030942 or entry.hero.m_state and entry.hero.m_state.is_out and 4030941 or 4030940)
end

function MiniHero_collection_ui_window:Refresh()
    shown, self.entries = self, {}
    for _, hero in pairs(WrapSys.MiniHeroSys_GetMiniHeroList()) do
        self.entries[#self.entries + 1] = { hero = hero, row = hero.resData, isOwned = true }
    end
    for _, kind in pairs(WrapSys.MiniHeroSys_GetMiniHeroTableDataList()) do
        if not WrapSys.MiniHeroSys_CheckHasType(kind.resData.ID) then
            self.entries[#self.entries + 1] = { hero = kind, row = kind.resData, isOwned = false }
        end
    end
    self.chosen = math.min(self.chosen, #self.entries)
    self.rows = {}
    self:List(#self.entries, "MiniHero_collection_ui_window.ShowRow")
    self:ShowChosen()
end

function MiniHero_collection_ui_window.ShowRow(node, index)
    local window, entry = shown.window, shown.entries[index + 1]
    shown.rows[node] = index + 1
    window:SetSprite(node:Find("icon"), entry.row.icon)
    window:SetQulity(node:Find("quality"), entry.row.quality, false)
    window:SetSprite(node:Find("paper"), index + 1 == shown.chosen and "row_selected" or "row")
    window:SetLabel(node:Find("name"), entry.isOwned and entry.hero.name or entry.row.name)
    window:SetLabel(node:Find("note"), Note(entry))
    node:Find("dot"):SetActive(entry.isOwned and not entry.hero.isActive and not WrapSys.MiniHeroSys_CheckActivedMiniHeroNumMax())
end

function MiniHero_collection_ui_window:ShowChosen()
    local window, entry = self.window, self.entries[self.chosen]
    if self.modelOf ~= entry.row.ID then
        self.modelOf = entry.row.ID
        local place = window:GetTrans("card3dview")
        local view = place:Get("Card3DView") or place:Add("Card3DView")
        view:InitMiniHero(entry.row.ID, window, window:GetTrans("cardTexture"), window:GetTrans("cardpersonRoot"), -1, 1, false, 1)
    end
    self:Label("hero_name", window:GetCardColorByQuality(entry.row.quality) .. (entry.isOwned and entry.hero.name or entry.row.name))
    local first = WrapSys.MiniHeroSys_GetMiniHeroTableDataList()[0].resData.ID
    self:Label("about", Text(FirstStory + entry.row.ID - first))
    local cities = {}
    for _, city in pairs(WrapSys.TableLoader_GetEntry("tarvo_resource.ResTravelRegionList", entry.row.regionID).city) do
        cities[#cities + 1] = WrapSys.TableLoader_GetEntry("tarvo_resource.ResSceneMapList", city.ID).mapName
    end
    self:Label("region", Text(4030944, table.concat(cities, ", ")))
    window:SetActive("adoption", not entry.isOwned)
    window:SetActive("care", entry.isOwned)
    window:SetActive("price", self.isAtGrannys)
    window:SetActive("btn_adopt", self.isAtGrannys)
    window:SetActive("btn_go", not self.isAtGrannys)
    window:SetActive("btn_call", entry.isOwned and not entry.hero.isActive)
    window:SetActive("btn_rest", entry.isOwned and entry.hero.isActive)
    window:ShowCost(window:GetTrans("price"), entry.row.itemid, entry.row.itemnum)
    local active = 0
    for _, other in ipairs(self.entries) do
        active = active + (other.isOwned and other.hero.isActive and 1 or 0)
    end
    self:Label("count", Text(4030945, active, WrapSys.ConstantsData_GetIntValue(Rooms + (WrapSys.MarriageSys_GetPartnerName() ~= "" and 1 or 0))))
end

function MiniHero_collection_ui_window:Click(name, button)
    local entry = self.entries[self.chosen]
    if self.rows[button] then
        self.chosen = self.rows[button]
        self:Refresh()
    elseif name == "btn_adopt" then
        MallSys.Pay(self.window, entry.row.itemid, entry.row.itemnum, function() WrapSys.MiniHeroSys_SendAdoptReq(entry.row.ID, self.refresh) end)
    elseif name == "btn_go" then
        self:Close()
        WrapSys.EventSys_AddEvent(EEventType.MiniHeroGotoAdopt, nil, nil)
    elseif (name == "btn_call" or name == "btn_rest") and WrapSys.CheckSelfHasOperateRight(entry.hero) then
        WrapSys.MiniHeroSys_SendActivyReq(entry.hero.miniHeroID.guid, name == "btn_call", self.refresh)
    elseif name == "btn_name" and WrapSys.CheckSelfHasOperateRight(entry.hero) then
        WrapSys.TarvoWindowMgr_SetWindowStatus(TarvoWindowEnum.MiniHeroNameChangeWindow, true, 0, "", true, entry.hero)
    end
end

return MiniHero_collection_ui_window
