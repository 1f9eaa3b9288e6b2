-- How much the current mini hero likes its parents, the presents for each level, and what it remembers.

MiniHero_intimacy_ui_window = require("ScriptWindow").Class()
MiniHero_intimacy_ui_window.event = { EEventType.MiniHeroTravelStateChange, EEventType.MIniHeroGotNewMessage }

local Text, News = LevelPage.Text, 8
local shown

-- The level of some affinity, and what it has of the next one.
local function Level(affinity)
    local level = 0
    for _, row in ipairs(LevelPage.Rows("ResAffinityList")) do
        if affinity < row.exp then
            return level, affinity, row.exp
        end
        level, affinity = level + 1, affinity - row.exp
    end
    return level, 1, 1
end

-- It is opened with the mini hero.
function MiniHero_intimacy_ui_window:InitParam(hero)
    self.hero = hero
end

function MiniHero_intimacy_ui_window:ShowParent(name, parent)
    local window, node = self.window, self.window:GetTrans(name)
    node:SetActive(parent ~= nil)
    if parent then
        local level, has, needed = Level(parent.affinity)
        window:SetSprite(node:Find("head"), window:GetHeadByAvatar(parent.avatar, false))
        window:SetLabel(node:Find("name"), parent.name)
        window:SetLabel(node:Find("heart"):Find("level"), tostring(level))
        window:SetLabel(node:Find("bar"):Find("label"), has .. "/" .. needed)
        node:Find("bar"):Get("ProgressBar").Value = has / needed
    end
end

function MiniHero_intimacy_ui_window:Refresh()
    local window, hero = self.window, self.hero or WrapSys.MiniHeroSys_GetCurrentMiniHero()
    shown = self
    if not hero then
        return self:Close()
    end
    local own, other = hero.master, hero.partner
    if own and own.rid ~= WrapSys.CAccMgr_RID then
        own, other = other, own
    end
    window:SetSprite(window:GetTrans("hero_icon"), hero.resData.icon)
    self:Label("hero_name", hero.name)
    self:ShowParent("parent1", own)
    self:ShowParent("parent2", other)
    self.level, self.gifts = own and Level(own.affinity) or 0, {}
    for _, row in pairs(WrapSys.TableLoader_GetTable("tarvo_resource.ResTravelRewardList")) do
        self.gifts[row.ID.level] = WrapSys.TableLoader_GetEntry("tarvo_resource.ResRateDropList", row.showgift_lib).items[0]
    end
    self:List(#self.gifts, "MiniHero_intimacy_ui_window.ShowRow")
    local lines, messages = {}, hero.aff_messageList
    for i = #messages - 1, math.max(0, #messages - News), -1 do
        local message = messages[i]
        lines[#lines + 1] = WrapSys.MiniHeroGetMessageContent(WrapSys.MiniHeroSys_GetNameByRid(message.rid), message) .. " [8a6d4c]" .. WrapSys.MiniHeroSys_GetTimeStr(message.time) .. "[-]"
    end
    self:Label("news", table.concat(lines, "\n"))
    window:SetActive("no_news", #lines == 0)
end

function MiniHero_intimacy_ui_window.ShowRow(node, index)
    local window, gift = shown.window, shown.gifts[index + 1]
    window:SetLabel(node:Find("heart"):Find("level"), tostring(index + 1))
    window:SetLabel(node:Find("need"), Text(4030949, index + 1))
    window:ShowCell(node:Find("gift"), gift.id, gift.num)
    node:Find("done"):SetActive(index < shown.level)
end

return MiniHero_intimacy_ui_window
