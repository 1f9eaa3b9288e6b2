-- Finds what scripts hoard: "cli luamem sample", play a while, "cli luamem compare".

MemSys = {}

local number, last = 0, {}

-- How many entries hang below each global.
local function count()
    local sizes, seen = {}, { [_G] = true, [package] = true }
    for name, root in pairs(_G) do
        local size, open = 0, { root }
        while #open > 0 do
            local value = table.remove(open)
            if type(value) == "table" and not seen[value] then
                seen[value] = true
                for _, inner in next, value do
                    size = size + 1
                    open[#open + 1] = inner
                end
            end
        end
        sizes[name] = size
    end
    return sizes
end

-- Gives the kilobytes in use and the number of this sample.
function MemSys.Sample()
    number, last = number + 1, count()
    collectgarbage()
    return collectgarbage("count"), number
end

function MemSys.Compare()
    local before = last
    local kilobytes = MemSys.Sample()
    local lines = {}
    for name, size in pairs(last) do
        if size ~= (before[name] or 0) then
            lines[#lines + 1] = string.format("%s %+d", name, size - (before[name] or 0))
        end
    end
    table.sort(lines)
    ScriptMemory.SaveReport(number, table.concat(lines, "\n"))
    return kilobytes, number
end
