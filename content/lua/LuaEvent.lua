-- Events of the client.

LuaEvent = {}

local handlers = {}

-- Calls a function with the event's two parameters whenever it happens.
function LuaEvent.Add(id, handler)
    if not handlers[id] then
        handlers[id] = {}
        WrapSys.LuaRootSys_AddLuaEvent(id)
    end
    table.insert(handlers[id], handler)
end

function LuaEvent.Remove(id, handler)
    for i, known in ipairs(handlers[id] or {}) do
        if known == handler then
            table.remove(handlers[id], i)
            break
        end
    end
    if handlers[id] and #handlers[id] == 0 then
        handlers[id] = nil
        WrapSys.LuaRootSys_RemoveLuaEvent(id)
    end
end

function LuaEvent.HandleEvent(id, p1, p2)
    for _, handler in ipairs({ table.unpack(handlers[id] or {}) }) do
        local ok, fault = xpcall(handler, traceback, p1, p2)
        if not ok then
            WrapSys.Util_LogError(tostring(fault))
        end
    end
end
