-- Journeys of generals.

AdventureBattleSys = {}
