/*
 * Takes the hero through sign-up into the weapon king melee, measures 1,200 frames there and
 * returns to the main city. Every step waits for the state that the next one needs.
 */
using Client;

namespace Bench;

internal sealed partial class PlayedGame
{
    /// <summary>Aim: twenty who fight each other under 6 ms a frame.</summary>
    private void Melee()
    {
        GmCommands.Send("level 60");
        Until(() => CAccMgr.Instance.Level >= 60);
        GmCommands.Send("kings");
        Frames(120);
        var kings = WeaponKingSys.Instance;
        kings.SetWeaponKingActivityType(WeaponKingActivity.ConfigType.WeaponKing);
        EventSys.Instance.AddEventNow(Event.WeaponKing_SwitchState, WeaponKingEvent.SignUpStart,
            new WeaponKingSignUpData(1, EquipSys.Instance.GetCurMainWeaponSet()));
        Until(() => kings.IsInWeaponKingCampaign && HandleLoadingWindow.m_loadingOver);
        GmCommands.Send("clock 140s");
        // Being in the melee is not enough: the hero must also have been given a camp, which 0
        // stands for the lack of.
        Until(() => kings.IsInWeaponKingMelee && kings.MeleeMgrModule.HeroCampType != 0);
        // Lets the scene settle, so that the arrival is not measured.
        Frames(300);
        Console.WriteLine($"  {ActorManager.Instance.GetActorByType(0)?.Count} fight");
        Measure(1200, static () => { });
        kings.ExitWeaponKingMap();
        Until(() => IsInTown && MapMgr.Instance.IsInMainCity());
    }
}
