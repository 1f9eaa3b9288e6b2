-- What running events do to the rest of the game.

ActivityData = { multiples = {} }

-- By how much a kind of reward is multiplied.
function ActivityData.GetMultipleByType(kind)
    return ActivityData.multiples[kind] or 1
end
