-- The shield and the censer. The state is the kind.

artifact_ui_window = require("ScriptWindow").Class()

local Text, Stars, Lacking = LevelPage.Text, 5, 10
local Stats = { { "maxHP", 3350049 }, { "attack", 3350050 }, { "defense", 3350051 }, { "magicDefense", 3350052 }, { "toughness", 3350056 }, { "strength", 3350057 } }
local Lines = 4

function artifact_ui_window:BasePreCreateWindow()
    self.window:RegisterModule(ModuleType.CommonBackgroundModule, "StepTab", false)
end

function artifact_ui_window:Opened(state)
    self.run = nil
    self.kind = state == ArtifactSys.Censer and ArtifactSys.Censer or ArtifactSys.Shield
    ArtifactSys.type = self.kind
    WrapSys.EventSys_AddEventNow(EEventType.SetArtifactWidowType, nil, nil)
    ArtifactSys.Ask(self.kind, self.refresh)
end

function artifact_ui_window:Refresh()
    local window, artifact = self.window, ArtifactSys.Get(self.kind)
    window:SetActive("known", artifact ~= nil)
    window:SetActive("nothing", artifact == nil)
    if not artifact then
        return
    end
    local row, next = ArtifactSys.Row(self.kind, artifact.grade, artifact.star), ArtifactSys.Next(artifact)
    window:InitArtifactPrefabAndEffect(row.prefab, window:GetTrans("artifactModelRoot"), "")
    self:Label("artifact_name", Text(4030801, row.name, artifact.grade))
    self:Label("power", Text(4030802, row.score))
    for i = 1, Stars do
        window:SetSprite(window:GetTrans("star" .. i), i <= artifact.star and "star" or "star_empty")
    end
    local shown = 0
    for _, stat in ipairs(Stats) do
        local now, later = row[stat[1]], next and next[stat[1]] or 0
        if (now > 0 or later > 0) and shown < Lines then
            shown = shown + 1
            local line = window:GetTrans("stat" .. shown)
            line:SetActive(true)
            window:SetLabel(line:Find("what"), Text(stat[2]))
            window:SetLabel(line:Find("now"), tostring(now))
            window:SetLabel(line:Find("next"), next and "+" .. later - now or "")
        end
    end
    for i = shown + 1, Lines do
        window:SetActive("stat" .. i, false)
    end
    window:SetSlider(window:GetTrans("progress"), next and artifact.experience / row.exp or 1, nil)
    self:Label("progress", next and artifact.experience .. "/" .. row.exp or Text(EnumText.ET_Complete))
    for _, name in ipairs({ "cost", "btn_infuse", "cost_star", "btn_star" }) do
        window:SetActive(name, next ~= nil)
    end
    window:ShowCost(window:GetTrans("cost"), ArtifactSys.Dust, row.costItemNum)
    window:ShowCost(window:GetTrans("cost_star"), ArtifactSys.Dust, self:PriceOfRun())
end

-- What a run takes when luck doesn't help: it ends with the star, or with the dust.
function artifact_ui_window:PriceOfRun()
    local artifact = ArtifactSys.Get(self.kind)
    local row = ArtifactSys.Row(self.kind, artifact.grade, artifact.star)
    local missing, affordable = math.ceil((row.exp - artifact.experience) / row.costItemNum), WrapSys.PackSys_GetSPItemCountByID(ArtifactSys.Dust) // row.costItemNum
    return math.max(math.min(missing, affordable), 1) * row.costItemNum
end

-- Once; or, as a run, until the star is full or the player turns to another artifact.
function artifact_ui_window:Infuse(run)
    local artifact = ArtifactSys.Get(self.kind)
    local price = ArtifactSys.Row(self.kind, artifact.grade, artifact.star).costItemNum
    if WrapSys.PackSys_GetSPItemCountByID(ArtifactSys.Dust) < price then
        self.run = nil
        return WrapSys.PackSys_ShowItemTips(ArtifactSys.Dust, price, Lacking)
    end
    ArtifactSys.luck = nil
    ArtifactSys.Enhance(self.kind, function(hasRisen)
        self.refresh()
        if run and run == self.run and self.isOpen and hasRisen == false then
            return self:Infuse(run)
        end
        self.run = run ~= self.run and self.run or nil
        if hasRisen then
            WrapSys.BaseUI_ShowTips(4030803, nil)
        elseif ArtifactSys.luck then
            WrapSys.BaseUI_ShowTips(ArtifactSys.luck == 1 and 4030804 or 4030805, nil)
        end
    end)
end

function artifact_ui_window:Click(name)
    if not self.run and (name == "btn_infuse" or name == "btn_star") then
        self.run = name == "btn_star" and {} or nil
        self:Infuse(self.run)
    end
end

return artifact_ui_window
