/*
 * Names the switches for receiving channels, playing voice by itself and flying lines.
 * ChatSetUIWindow ties its boxes to these names, and CChatSys asks Receiving which switch governs
 * a channel before a line goes to the main screen.
 */
namespace Client;

/// <summary>The names under which the chat's switches are kept.</summary>
public static class ChatSetKey
{
    /// <summary>
    /// The strings are the stored names, and some are spelled unlike their constants. Changing one
    /// would lose touch with the value already kept under it.
    /// </summary>
    public const string ReceiveWorld = "isReceiveWorld", ReceiveService = "isReceiveService", ReceiveGuild = "isReceiveGuid", ReceiveTeam = "isReceiveTeam",
        ReceivePrivate = "isReceivePrivate", ReceiveSystem = "isReceiveChatSys", ReceiveArea = "isReceiveArea", ReceiveRecruit = "isReceiveRecruit";
    public const string PlayPrivate = "autoPlayPrivateVoice", PlayTeam = "autoPlayTeamVoice", PlayGuild = "autoPlayGuidVoice",
        PlayService = "autoPlayServiceVoice", PlayWorld = "autoPlayWorldVoice", PlayArea = "autoPlayAreaVoice";
    public const string FlyTeam = "IsPlayTeamBarragem", FlyGuild = "IsPlaySociatyBarragem", FlyWorld = "IsPlayWorldBarragem", FlyArea = "IsPlayAreaBarragem";

    /// <summary>
    /// Filled by hand: a key added above has to be added here too, or code that walks this list
    /// will pass it over.
    /// </summary>
    public static readonly IReadOnlyList<string> chatSetKeysList =
    [
        ReceiveWorld, ReceiveService, ReceiveGuild, ReceiveTeam, ReceivePrivate, ReceiveSystem, ReceiveArea, ReceiveRecruit,
        PlayPrivate, PlayTeam, PlayGuild, PlayService, PlayWorld, PlayArea, FlyTeam, FlyGuild, FlyWorld, FlyArea,
    ];

    /// <summary>Null for a channel that can't be switched off.</summary>
    public static string? Receiving(ChatMessageType channel) => channel switch
    {
        ChatMessageType.World => ReceiveWorld,
        ChatMessageType.Guild => ReceiveGuild,
        ChatMessageType.Team => ReceiveTeam,
        ChatMessageType.Private => ReceivePrivate,
        ChatMessageType.ChatSystem => ReceiveSystem,
        ChatMessageType.Area => ReceiveArea,
        ChatMessageType.VietnamAll => ReceiveService,
        _ => null,
    };
}
