-- Battles of many players.

BattleSys = {}
