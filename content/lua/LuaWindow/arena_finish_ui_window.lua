-- A fight on the ladder is won (state 0) or lost (1). It is opened with what that has brought.

arena_finish_ui_window = require("ScriptWindow").Class()

local Cells, Attacked, RecordText, MovedText = 3, 1, 4036544, 4036535

-- Back in town he stands before the ladder again.
local function ReturnToLadder()
    local hero = WrapSys.CAccMgr_RID
    local function arrived()
        LuaEvent.Remove(EEventType.SceneChangeFinished, arrived)
        if WrapSys.CAccMgr_RID == hero then
            WrapSys.ArenaSys_OpenArenaInfoWindow()
        end
    end
    LuaEvent.Add(EEventType.SceneChangeFinished, arrived)
end

function arena_finish_ui_window:InitParam(award)
    self.award = award or self.award
end

function arena_finish_ui_window:Opened(state)
    self.isWon, self.places = state == 0, ""
    if self.isWon then
        WrapSys.AudioSys_StopMusic()
        WrapSys.AudioSys_PlayEffect("Music/music_victory")
    end
    if self.isWon and ArenaSys.GetChallengeOpponent() then
        ArenaSys.GetInstance():RequestArenaDataLua(function()
            self:TellPlaces(ArenaSys.GetArenaData().records)
            self.refresh()
        end)
    end
end

-- Only the ladder knows them: the rival may have lost his place to somebody else meanwhile.
function arena_finish_ui_window:TellPlaces(records)
    for i = 0, #records - 1 do
        local fight = records[i]
        if fight.type == Attacked then
            self.places = fight.newrank < fight.oldrank and LevelPage.Text(MovedText, fight.oldrank, fight.newrank) .. "   " or ""
            return
        end
    end
end

function arena_finish_ui_window:Refresh()
    local window, award = self.window, self.award
    local rewards = award and LevelPage.Rewards(award.challengeAward, "num") or {}
    if award and award.newRecordAward then
        rewards[#rewards + 1] = { id = award.newRecordAward.id, count = award.newRecordAward.num }
    end
    window:SetActive("victory", self.isWon)
    window:SetActive("defeat", not self.isWon)
    window:SetActive("record", self.isWon)
    self:Label("record", self.places .. (award and award.newHistoryRecord and LevelPage.Text(RecordText) or ""))
    LevelPage.ShowRewards(window, window:GetTrans("rewards"), rewards, Cells)
end

function arena_finish_ui_window:Click(name)
    if name == "btn_leave" then
        self:Close()
        if ArenaSys.GetChallengeOpponent() then
            ReturnToLadder()
            ArenaSys.QuitArenaMap()
        end
    end
end

return arena_finish_ui_window
