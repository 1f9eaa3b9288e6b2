-- The hero's buffs that have an icon, oldest first.

UIBuffList = { buffs = {}, watchers = {} }

local function changed()
    for watcher in pairs(UIBuffList.watchers) do
        watcher()
    end
end

local function find(id)
    for i, buff in ipairs(UIBuffList.buffs) do
        if buff.id == id then
            return i
        end
    end
end

-- A text replaces what the table says of the buff; with seconds it goes by itself.
function UIBuffList.Insert(id, text, seconds)
    local at = find(id)
    local buff = { id = id, text = text }
    UIBuffList.buffs[at or #UIBuffList.buffs + 1] = buff
    if seconds then
        local ends = WrapSys.TimerSys_GetCurrentDateTime() + seconds
        local function isReplaced() return UIBuffList.buffs[find(id) or 0] ~= buff end
        WrapSys.CreateCoroutineByConditionAndContent(function() return isReplaced() or WrapSys.TimerSys_GetCurrentDateTime() >= ends end, function()
            if not isReplaced() then
                UIBuffList.RemoveByBuffID(id)
            end
        end)
    end
    if not at then
        changed()
    end
end

function UIBuffList.RemoveByBuffID(id)
    local at = find(id)
    if at then
        table.remove(UIBuffList.buffs, at)
        changed()
    end
end

function UIBuffList.Reset()
    UIBuffList.buffs = {}
    changed()
end
