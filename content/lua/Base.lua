-- What the client needs to make objects, to describe errors and to call functions back.

function traceback(fault)
    return debug.traceback(tostring(fault), 2)
end

function GetTraceBack()
    return debug.traceback("", 2):gsub("^\n", "")
end

-- Loads a window's or module's script. One that returns a class (a table with New) gets an object of its own; any other works with its table.
function CreateObject(path, owner)
    local script = require(path)
    if type(script) == "table" and script.New then
        return script.New(owner)
    end
end

-- A class for scripts that make objects: local Shop = class(); function Shop:Open() ... end; return Shop
function class(base)
    local made = setmetatable({}, { __index = base })
    -- The client looks for hooks in the class itself.
    for name, member in pairs(base or {}) do
        made[name] = member
    end
    made.__index = made
    function made.New(...)
        local object = setmetatable({}, made)
        if object.Construct then
            object:Construct(...)
        end
        return object
    end
    return made
end

local kept, last = {}, 0

function register_func(call)
    last = last + 1
    kept[last] = call
    return last
end

function call_func(index, ...)
    if kept[index] then
        return kept[index](...)
    end
end

function unregister_func(index)
    kept[index] = nil
end

-- For callbacks that the client knows by a number.
LuaClientFuncSys = { CallFunc = call_func }

-- The same for the answer to one request: the function is let go once it has run.
LuaCallbackSys = {}

function LuaCallbackSys.CallFunc(index)
    local call = kept[index]
    kept[index] = nil
    return call and call()
end
