using tools.MapData;

namespace Server;

/// <summary>Opens, runs and closes the rooms.</summary>
internal sealed partial class Places
{
    private const int FirstInstance = 10_000_000;

    /// <summary>An instance waits so many seconds for somebody to come, or to come back.</summary>
    private const int Patience = 120;

    private readonly OrderedDictionary<(int Zone, int Id), Room> _rooms = [];
    private readonly Dictionary<string, ReqMap> _files = [];

    /// <summary>Anybody may walk in.</summary>
    public static bool IsOpenToAll(ResSceneMap map) => map.type == (int)enPworldMapType.enPworldMapType_MainCity;

    /// <summary>The room of a map that all players of a zone share.</summary>
    /// <exception cref="Refusal">There is no such map.</exception>
    public Room Shared(Zone zone, int map) => Find(zone, map) ?? Add(zone, map, map);

    /// <summary>A room for those who are sent there. It closes by itself when it has been empty for two minutes.</summary>
    /// <exception cref="Refusal">There is no such map.</exception>
    public Room OpenInstance(Zone zone, int map) => Add(zone, FirstInstance + zone.NextId("instances"), map);

    public Room? Find(Zone zone, int id) => _rooms.GetValueOrDefault((zone.Id, id));

    /// <summary>Orders a player's client to go to a room, and lets it in there.</summary>
    public void Send(Role role, Room room, Possition place) =>
        role.Push(CS_CMD.SC_AREA_CMD_ENTER_NOTIFY, new() { areaEnterNotify = Invite(role, room, place) }, isForNow: true);

    /// <summary>Lets a player into a room, and gives the order for an answer that carries one.</summary>
    public SCAreaEnterNotify Invite(Role role, Room room, Possition place)
    {
        _world.Keep(room.Guests).Add(role.Id);
        return new() { aid = room.Map.ID, pos = place, pword_id = room.IsHome ? -1 : room.Id, ip = Address, port = _world.AreaPort };
    }

    /// <summary>Whoever is still there leaves. Their clients are not told where to go.</summary>
    public void Close(Room room)
    {
        if (room.IsClosed)
        {
            return;
        }
        room.Visitors.ForEach(visitor => Quit(visitor.Role));
        room.IsClosed = _rooms.Remove((room.Zone.Id, room.Id));
        _world.OnUndo(() => room.IsClosed = !_rooms.TryAdd((room.Zone.Id, room.Id), room));
        Array.ForEach(_world.Features.All, feature => feature.Closed(room));
    }

    private Room Add(Zone zone, int id, int map)
    {
        var row = _world.Tables.Find<ResSceneMap>(map).OrRefuse(CS_ERRNO.ERRNO_MAPFILE);
        var room = new Room(id, zone, row, FileOf(row));
        _rooms.Add((zone.Id, id), room);
        _world.OnUndo(() => room.IsClosed = _rooms.Remove((zone.Id, id)));
        Array.ForEach(_world.Features.All, feature => feature.Opened(room));
        return room;
    }

    private ReqMap FileOf(ResSceneMap map) => FileOf(map.clientFileName);

    /// <summary>The map file of this name; an empty one if there is none.</summary>
    public ReqMap FileOf(string name)
    {
        if (!_files.TryGetValue(name, out var file))
        {
            var path = _world.Tables is TableFolder tables ? Path.Combine(tables.Folder, "MapFile", name + ".mapFile") : null;
            _files.Add(name, file = File.Exists(path) ? Wire.Decode<ReqMap>(File.ReadAllBytes(path)) : new());
        }
        return file;
    }

    /// <summary>Each room steps in an action of its own.</summary>
    private void StepAll()
    {
        foreach (var room in _rooms.Values)
        {
            if (room.Present.Count > 0)
            {
                (room.Steps, room.EmptySteps) = (room.Steps + 1, 0);
                _world.Later(() => Advance(room));
            }
            else if (room.IsInstance && ++room.EmptySteps * Room.StepTime >= Patience)
            {
                _world.Later(() => Close(room));
            }
        }
    }

    private void Advance(Room room)
    {
        (_world.HasStumbled, room.HasStumbled) = (room.HasStumbled, true);
        foreach (var feature in _world.Features.All.TakeWhile(_ => !room.IsClosed))
        {
            feature.Step(room);
        }
        room.HasStumbled = false;
    }
}
