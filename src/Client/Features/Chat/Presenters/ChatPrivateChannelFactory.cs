/*
 * Presents private lines, worded by direction: an own line names the receiver, another's names the
 * sender.
 */
namespace Client;

public sealed class ChatPrivateChannelFactory : ChatChannelFactory
{
    private const int YouToText = 400013, SaysText = 400008;

    private static readonly Vector3 private_item_me = new(-102.63f, -13.4f, 0), private_item_normal = new(-135.8f, -11.6f, 0);

    public ChatPrivateChannelFactory() : base(400017, 62025, 62035) => (bg_spriteColor, bg_labelColor) = (Rgb(23, 164, 36), Rgb(25, 212, 43));

    /// <summary>
    /// The name is part of the text itself here, so the blanks for the title must match those in
    /// RowName, which measures the same opening without colour tags.
    /// </summary>
    protected override string RowText =>
        $"{(isOwn ? "[d1ddec]" + TextData.GetText(YouToText) : "")}{Gap(8, touxianStr.Length > 0)}[fabb25]{Other}[d1ddec]{Gap(1, !isOwn)}{TextData.GetText(SaysText)} [19d42b]{base.RowText}  [a1a1a1]{GetTimeStr()}";

    protected override string StripText => colorStr + base.StripText;

    protected override string RowName =>
        $"{(isOwn ? "  " + TextData.GetText(YouToText) : "")}{Gap(8, touxianStr.Length > 0)}{Other}{Gap(1, !isOwn)}{TextData.GetText(SaysText)} ";

    private string Other => Named(isOwn ? chatItem?.m_sendToRole?.m_roleName ?? "" : Name);

    /// <summary>
    /// Leaves the row's collider as it is, instead of switching it by system line.
    /// </summary>
    public override void SetTransBoxCollider() { }

    public override void SetTransTouxianPosition()
    {
        // In the world view private lines take the common title places.
        if (CChatSys.Instance.GetCurChatType() == ChatMessageType.World)
        {
            base.SetTransTouxianPosition();
        }
        else
        {
            PlaceTitle(isOwn ? private_item_me : private_item_normal);
        }
    }
}
