namespace Client;

public sealed partial class RedPacketSys
{
    /// <summary>The five lists: packets to open and opened ones, for the guild and for the world, and the seeds.</summary>
    public sealed class RedPacketPool
    {
        private readonly PoolList m_World_CanOpenList = new(), m_World_HasOpenList = new(), m_Guild_CanOpenList = new(), m_Guild_HasOpenList = new(),
            m_CanSendList = new();
        private float m_time, m_time_second;

        public enum Status
        {
            None,
            CanOpen,
            HasOpen,
            CanSend,
        }

        public static RedPacketPool Instance { get; } = new();

        public PoolList? GetPoolList(Status status, RPSendPos place) => (status, place) switch
        {
            (Status.CanSend, _) => m_CanSendList,
            (Status.CanOpen, RPSendPos.World) => m_World_CanOpenList,
            (Status.HasOpen, RPSendPos.World) => m_World_HasOpenList,
            (Status.CanOpen, RPSendPos.Guild) => m_Guild_CanOpenList,
            (Status.HasOpen, RPSendPos.Guild) => m_Guild_HasOpenList,
            _ => null,
        };

        public void AddRP(Status status, RPSendPos place, RedPacket? packet) => GetPoolList(status, place)?.Add(packet);

        public RedPacket? FindRP(Status status, RPSendPos place, int uID) => GetPoolList(status, place)?.Find(uID);

        public void RemoveRP(Status status, RPSendPos place, int uID) => GetPoolList(status, place)?.Remove(uID);

        public bool SetRP(Status status, RPSendPos place, RedPacket packet) => GetPoolList(status, place)?.Set(packet) == true;

        public void ForgetGuild() => Array.ForEach([m_Guild_CanOpenList, m_Guild_HasOpenList], list => list.Reset());

        public void Reset()
        {
            Array.ForEach([m_World_CanOpenList, m_World_HasOpenList, m_Guild_CanOpenList, m_Guild_HasOpenList, m_CanSendList], list => list.Reset());
            m_time = 0;
        }

        /// <returns>True when a seed has run out.</returns>
        public bool Update()
        {
            (m_time, m_time_second) = (m_time + Clock.Delta, m_time_second + Clock.Delta);
            if (m_time > 60)
            {
                m_time = 0;
                m_World_CanOpenList.Check();
                m_Guild_CanOpenList.Check();
            }
            if (m_time_second <= 1)
            {
                return false;
            }
            var before = m_CanSendList.itemCount;
            m_time_second = 0;
            for (var i = before - 1; i >= 0; i--)
            {
                if (m_CanSendList.GetRedPacketByIndex(i) is { Row.ifDelete: 1 } seed && seed.destroyTime <= TimerSys.Instance.GetCurrentDateTime())
                {
                    m_CanSendList.Remove(seed.uID);
                }
            }
            return m_CanSendList.itemCount < before;
        }

        /// <summary>Packets by falling id. Each fifty places are a page, which lives for so many checks; the later the page, the fewer.</summary>
        [ScriptVisible]
        public sealed class PoolList
        {
            private const int MAX_LEN = 50, max_lifeCount = 20;

            private static readonly Comparer<int> s_falling = Comparer<int>.Create((a, b) => b.CompareTo(a));

            private readonly List<int> m_lifeCount = [];
            private SortedList<int, RedPacket> m_list = new(s_falling);

            public int itemCount => m_list.Count;

            public int listCount => (itemCount + MAX_LEN - 1) / MAX_LEN;

            internal IList<RedPacket> Packets => m_list.Values;

            public static int GetLifeCountByIndex(int i) => Math.Max(max_lifeCount - i, 1);

            public RedPacket? GetRedPacketByIndex(int i) => Packets.ElementAtOrDefault(i);

            public RedPacket? Find(int uID) => m_list.GetValueOrDefault(uID);

            /// <summary>Replaces the packet of that id, if it is held.</summary>
            public bool Set(RedPacket packet) => m_list.Remove(packet.uID) && m_list.TryAdd(packet.uID, packet);

            /// <summary>One that is held already stays as it is.</summary>
            public void Add(RedPacket? packet)
            {
                if (packet != null && m_list.TryAdd(packet.uID, packet) && m_lifeCount.Count < listCount)
                {
                    m_lifeCount.Add(GetLifeCountByIndex(m_lifeCount.Count));
                }
            }

            public void Remove(int uID)
            {
                if (m_list.Remove(uID) && m_lifeCount.Count > listCount)
                {
                    m_lifeCount.RemoveAt(listCount);
                }
            }

            public void Check()
            {
                for (var page = m_lifeCount.Count - 1; page >= 0; page--)
                {
                    if (m_lifeCount[page]-- > 0)
                    {
                        continue;
                    }
                    m_lifeCount.RemoveAt(page);
                    for (var i = Math.Min((page + 1) * MAX_LEN, itemCount) - 1; i >= page * MAX_LEN; i--)
                    {
                        m_list.RemoveAt(i);
                    }
                }
            }

            public void Reset()
            {
                m_list.Clear();
                m_lifeCount.Clear();
            }

            public PoolList Clone() => new() { m_list = new(m_list, s_falling) };
        }
    }
}
