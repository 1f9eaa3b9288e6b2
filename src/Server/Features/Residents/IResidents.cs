namespace Server;

/// <summary>A feature that brings residents.</summary>
internal interface IResidents
{
    IEnumerable<Resident> Brings { get; }
}
