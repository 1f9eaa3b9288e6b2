/*
 * Names the facts of a payment; values follow declaration order, so inserting one renumbers those
 * after it.
 */
namespace Client;

/// <summary>What a payment tells the SDK.</summary>
public enum ePayInfo
{
    GameName,
    OpenID,
    MoneyAmount,
    RoleID,
    RoleName,
    RoleLev,
    ServerID,
    ZoneID,
    ZoneName,
    PartyName,
    Balance,
    ProductName,
    ProductID,
    TableProductID,
    ProductNum,
    CallBackUrl,
    VipLev,
    IsSandBox,
}
