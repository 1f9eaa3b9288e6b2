namespace Client;

public readonly record struct CardEquipID(int m_id, long m_guid);
