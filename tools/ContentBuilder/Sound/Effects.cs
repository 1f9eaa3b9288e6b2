/*
 * Computes the game's sound effects from tones, noises and a few played instruments instead of
 * recordings. The private static lists pair a path with a function; All collects them by
 * reflection, and a sound is made only when its function is called. Those functions layer small
 * helpers such as Wood, Boom, Sweep and Cry, placing each layer by its start in seconds and its
 * loudness. Scatter and Row build longer sounds from many short ones. Chance comes from fixed
 * seeds, so the same recipe gives the same sound in each build, and a change to a helper changes
 * each recipe that uses it.
 */
using static ContentBuilder.Sample;

namespace ContentBuilder;

/// <summary>Short sounds, made of tones and noises. The name is the path under which the game asks for them.</summary>
internal static partial class Effects
{
    /// <summary>
    /// Joins the lists in the order of their field names. Each use runs the reflection again and
    /// returns a new array, and a name that stands twice throws InvalidDataException.
    /// </summary>
    public static (string Name, Func<Sample> Make)[] All => Recipes.In<Func<Sample>>(typeof(Effects));

    /// <summary>
    /// Recipes.In finds a list only if it is a private static field of exactly this array type;
    /// otherwise its sounds are missing without an error. Entries that end without Level, such as
    /// SFX/hit_1 or SFX/swing_light, take the loudness set within Hit, Swing, Step or Cry. A layer
    /// without a start begins at 0: UI/UI_forge strikes at 0, 0.32 and 0.64 s.
    /// </summary>
    private static readonly (string Name, Func<Sample> Make)[] Common =
    [
        ("UI/click", () => Wood(620).Level(0.5f)),
        ("UI/open", () => Noise(0.22f, 0.09f, 0.05f).Band(900, 2600, 2.5f).Gain(0.8f).With(Bells(0.06f, 0, 4), 0.05f, 0.35f).Level(0.5f)),
        ("UI/close", () => Noise(0.2f, 0.07f, 0.03f).Band(2400, 800, 2.5f).With(Wood(420), 0.08f, 0.4f).Level(0.45f)),
        ("UI/tab", () => Noise(0.09f, 0.025f).Band(1800, 2600, 2).With(Wood(760), 0.02f, 0.4f).Level(0.4f)),
        ("UI/success", () => Bells(0.09f, 0, 2, 4, 7).Room(0.3f).Level(0.6f)),
        ("UI/failure", () => Zither(0.13f, 3, 1, -2).With(Wood(200), 0.26f, 0.7f).Level(0.6f)),
        ("UI/coin",
            () => Metal(0.5f, 0.16f, (2600, 0.5f), (3900, 0.4f), (5300, 0.2f)).With(Metal(0.5f, 0.16f, (2900, 0.5f), (4300, 0.4f)), 0.06f).Level(0.45f)),
        ("UI/notice", () => Bells(0.14f, 4, 7).Room(0.25f).Level(0.5f)),
        ("UI/UI_effect_1", () => Sweep(500, 3000, 0.7f).With(Bells(0.05f, 0, 2, 4, 5, 7), 0.2f, 0.6f).Room(0.3f).Level(0.6f)),
        ("UI/UI_effect_2", () => Boom(95).With(Bells(0.05f, 7, 9, 12), 0.05f, 0.6f).Room(0.4f).Level(0.7f)),
        ("UI/UI_levelup",
            () => Zither(0.07f, 0, 1, 2, 3, 4, 5, 6, 7).With(Bells(0.12f, 5, 7, 10), 0.5f, 0.8f).With(Boom(80), 0.5f, 0.6f).Room(0.45f, 1.2f).Level(0.7f)),
        ("UI/UI_equip", () => Clank(900).With(Noise(0.2f, 0.06f).Band(1200, 700, 2), 0.04f, 0.5f).Level(0.55f)),
        ("UI/UI_forge", () => Clank(1150).With(Clank(1150), 0.32f, 0.9f).With(Clank(1400), 0.64f).Room(0.3f).Level(0.65f)),
        ("UI/UI_qianghuashibai", () =>
            Clank(500).With(Noise(0.5f, 0.12f).Band(1400, 300, 1.5f), 0.05f, 0.8f).With(Zither(0.12f, 1, -2), 0.2f, 0.6f).Level(0.65f)),
        ("UI/UI_get_items", () => Bells(0.06f, 2, 4, 7).With(Noise(0.15f, 0.05f).Band(1500, 2500, 2), 0, 0.3f).Level(0.5f)),
        ("UI/UI_summon", () => Sweep(200, 2500, 1.3f).With(Boom(70), 1.1f).With(Bells(0.06f, 5, 7, 9, 12), 1.15f, 0.6f).Room(0.5f, 1.2f).Level(0.75f)),
        ("UI/UI_reborn", () => Bells(0.1f, 0, 2, 4, 5, 7, 9).With(Sweep(300, 1800, 1), 0, 0.5f).Room(0.5f, 1.2f).Level(0.6f)),
        ("UI/UI_card_appear", () => Sweep(800, 3500, 0.4f).With(Boom(100), 0.32f, 0.7f).With(Bells(0.05f, 7, 9), 0.36f, 0.7f).Room(0.3f).Level(0.65f)),
        ("UI/UI_npc_appear", () => Sweep(400, 1600, 0.5f).With(Zither(0.1f, 2, 4, 7), 0.2f).Room(0.3f).Level(0.55f)),
        ("UI/UI_mount_appear", () => Neigh(1).With(Hoof(1), 0.7f).With(Hoof(2), 0.85f).Level(0.7f)),
        ("UI/UI_zhanlitisheng", () => Sweep(300, 2600, 0.8f).With(Bells(0.05f, 0, 2, 4, 5, 7, 9), 0.1f, 0.7f).Room(0.3f).Level(0.6f)),
        ("UI/UI_xingjitao", () => Bells(0.16f, 7, 9, 12).Room(0.45f).Level(0.6f)),
        ("UI/UI_zhenfa", () => Boom(70).With(Drumroll(0.6f), 0.1f, 0.6f).Room(0.3f).Level(0.7f)),
        ("UI/UI_map", () => Paper(0.5f).Level(0.5f)),
        ("UI/UI_chapter", () => Instruments.Play("gong", 140, 3, 5).Level(0.7f)),
        ("UI/UI_caiji", () => Noise(0.16f, 0.05f).Band(900, 600, 2).With(Noise(0.16f, 0.05f, seed: 3).Band(1100, 700, 2), 0.24f).Level(0.5f)),
        ("UI/UI_caiji_finish", () => Wood(500).With(Bells(0.08f, 4, 7), 0.08f).Level(0.55f)),
        ("UI/UI_shaizi", () => Rattle(0.8f).Level(0.55f)),
        ("UI/UI_gezi", () => Wings(0.9f).Level(0.5f)),
        ("UI/UI_daoshu", () => Wood(880).With(Tone(880, 880, 0.2f, 0.06f), 0, 0.4f).Level(0.55f)),
        ("UI/UI_jiasuqiu", () => Sweep(300, 3500, 0.5f).Level(0.6f)),
        ("UI/UI_xiangwei", () => Sweep(2500, 500, 0.5f).With(Boom(110), 0.35f, 0.5f).Level(0.6f)),
        ("UI/UI_flower1", () => Bells(0.1f, 4, 7).Room(0.4f).Level(0.5f)),
        ("UI/UI_flower9", () => Bells(0.08f, 2, 4, 7, 9).Room(0.4f).Level(0.55f)),
        ("UI/UI_flower99", () => Bells(0.06f, 0, 2, 4, 5, 7, 9, 12, 14).With(Sweep(500, 3000, 1.2f), 0, 0.3f).Room(0.5f, 1.2f).Level(0.6f)),

        ("SFX/step_stone_1", () => Step(1, 340, 0.5f)),
        ("SFX/step_stone_2", () => Step(2, 310, 0.5f)),
        ("SFX/step_stone_3", () => Step(3, 370, 0.5f)),
        ("SFX/step_grass_1", () => Noise(0.14f, 0.04f, 0.015f, 4).Band(1900, 1300, 1.4f).With(Step(4, 150, 0.6f), 0, 0.4f).Level(0.3f)),
        ("SFX/step_grass_2", () => Noise(0.14f, 0.04f, 0.015f, 5).Band(1700, 1200, 1.4f).With(Step(5, 160, 0.6f), 0, 0.4f).Level(0.3f)),
        ("SFX/step_wood_1", () => Step(6, 190, 0.8f).With(Wood(170), 0, 0.5f).Level(0.4f)),
        ("SFX/step_wood_2", () => Step(7, 180, 0.8f).With(Wood(160), 0, 0.5f).Level(0.4f)),
        // As long as a stride in the state "run" of people (content/states) and of horses (Beast).
        ("SFX/run_light", () => Silence(0.62f).With(Step(1, 450, 0.4f), 0.02f).With(Step(2, 410, 0.4f), 0.33f, 0.9f).Level(0.28f)),
        ("SFX/run", () => Silence(0.62f).With(Step(1, 340, 0.5f), 0.02f).With(Step(2, 310, 0.5f), 0.33f, 0.9f).Level(0.35f)),
        ("SFX/horse_run", () => Silence(0.52f).With(Hoof(1), 0.02f).With(Hoof(2), 0.12f, 0.8f).With(Hoof(3), 0.235f).With(Hoof(4), 0.35f, 0.7f).Level(0.45f)),
        ("SFX/horse_neigh", () => Neigh(2).Level(0.6f)),

        ("SFX/swing_light", () => Swing(0.22f, 1300, 3400)),
        ("SFX/swing_medium", () => Swing(0.3f, 800, 2200)),
        ("SFX/swing_heavy", () => Swing(0.42f, 350, 1100)),
        ("SFX/swing_fan", () => Swing(0.28f, 600, 1500).With(Wings(0.18f), 0.05f, 0.4f).Level(0.45f)),
        ("SFX/draw_blade", () => Metal(0.7f, 0.3f, (2300, 0.4f), (3450, 0.3f), (5100, 0.2f)).Follow(t => MathF.Min(1, t * 5))
            .With(Swing(0.25f, 1500, 4000), 0, 0.6f).Level(0.5f)),
        ("SFX/bow_shot", () => Tone(320, 110, 0.18f, 0.05f, 0.001f, 0.5f, 0.3f).With(Swing(0.3f, 1500, 3500), 0.03f, 0.7f).Level(0.55f)),
        ("SFX/hit_1", () => Hit(1, 130)),
        ("SFX/hit_2", () => Hit(2, 115)),
        ("SFX/hit_3", () => Hit(3, 145)),
        ("SFX/hit_heavy", () => Hit(4, 80).With(Boom(60), 0, 0.9f).Level(0.8f)),
        ("SFX/hit_metal", () => Clank(1300).With(Hit(5, 160), 0, 0.6f).Level(0.65f)),
        ("SFX/block", () => Clank(800).Room(0.2f).Level(0.6f)),
        ("SFX/critical", () => Hit(6, 90).With(Clank(1800), 0.01f, 0.5f).With(Boom(70), 0, 0.7f).Room(0.3f).Level(0.85f)),
        ("SFX/fall", () => Hit(7, 70).With(Noise(0.3f, 0.1f).LowPass(500), 0.03f).Level(0.55f)),
        ("SFX/explosion", () => Boom(55).With(Noise(1.4f, 0.35f, 0.004f).Band(700, 90, 0.8f), 0, 1.4f).Room(0.3f, 1).Level(0.85f)),
        ("SFX/fire", () => Noise(0.9f, 0.3f, 0.08f).Band(300, 1100, 0.9f).With(Crackle(0.9f), 0, 0.4f).Level(0.6f)),
        ("SFX/ice", () => Bells(0.03f, 12, 9, 14, 11).With(Crackle(0.5f), 0, 0.6f).Level(0.55f)),
        ("SFX/thunder", () => Crackle(0.25f).Gain(1.5f).With(Noise(1.8f, 0.6f, 0.01f).LowPass(260).Gain(4), 0.04f).Room(0.4f, 1.5f).Level(0.85f)),
        ("SFX/wind", () => Swing(0.9f, 350, 1500).Level(0.5f)),
        ("SFX/heal", () => Bells(0.09f, 0, 4, 7, 9).With(Sweep(600, 1600, 0.7f), 0, 0.3f).Room(0.5f).Level(0.5f)),
        ("SFX/shield", () => Sweep(1800, 500, 0.4f).With(Metal(0.8f, 0.4f, (440, 0.5f), (665, 0.3f)), 0.05f).Level(0.55f)),
        ("SFX/drum", () => Boom(75).With(Boom(75), 0.3f).With(Boom(90), 0.45f).Level(0.75f)),
        ("SFX/gate", () => Noise(1.6f, 0, 0.1f).Band(160, 110, 6).Follow(t => 0.6f + (0.4f * MathF.Sin(t * 60))).With(Boom(55), 1.5f).Level(0.7f)),
        ("SFX/door", () => Tone(230, 330, 0.5f, 0, 0.05f, 0.6f, 0.5f, 0.4f).Follow(t => 0.5f + (0.5f * MathF.Sin(t * 190))).LowPass(1200).With(Wood(150), 0.5f)
            .Level(0.4f)),
        ("SFX/splash", () => Noise(0.7f, 0.18f, 0.01f).Band(1400, 500, 1).With(Drops(0.7f, 9), 0.05f, 0.5f).Level(0.5f)),
        ("SFX/PlayerAction/s_wushuang_zi",
            () => Sweep(250, 3800, 0.9f).With(Instruments.Play("gong", 98, 3, 9), 0.75f, 0.8f).With(Boom(52), 0.8f, 1.3f).Room(0.4f, 1.3f).Level(0.9f)),

        ("Voice/Male/s_male_hited_1", () => Cry(150, 110, 0.2f, 700, 1100)),
        ("Voice/Male/s_male_hited_2", () => Cry(165, 125, 0.16f, 560, 950)),
        ("Voice/Male/s_male_attack_1", () => Cry(170, 200, 0.2f, 720, 1200)),
        ("Voice/Male/s_male_attack_2", () => Cry(190, 160, 0.26f, 640, 1050)),
        ("Voice/Male/s_male_death", () => Cry(185, 75, 0.8f, 700, 1000)),
        ("Voice/Female/s_female_hited_1", () => Cry(300, 235, 0.2f, 900, 1500)),
        ("Voice/Female/s_female_hited_2", () => Cry(330, 260, 0.16f, 800, 1400)),
        ("Voice/Female/s_female_attack_1", () => Cry(330, 400, 0.18f, 950, 1600)),
        ("Voice/Female/s_female_attack_2", () => Cry(370, 310, 0.24f, 850, 1500)),
        ("Voice/Female/s_female_death", () => Cry(360, 170, 0.75f, 900, 1400)),

        // What a new hero's show of skill sounds like.
        .. Shows(),

        // The folder is spelled as the game asks for it.
        ("Amblence/fuben_huasuo", () => Noise(2.2f, 0).Band(1500, 1500, 5).With(Noise(2.2f, 0, seed: 2).Band(500, 500, 1), 0, 0.6f).Looped(0.3f).Level(0.4f)),
        ("Amblence/market", () => Market(14).Looped(2).Level(0.35f)),
        ("Amblence/water",
            () => Noise(11, 0).Band(520, 520, 0.8f).Follow(t => 0.8f + (0.2f * MathF.Sin(t * 40))).With(Drops(11, 90), 0, 0.35f).Looped(2).Level(0.3f)),
        ("Amblence/birds", () => Birds(20).Room(0.4f).Looped(1).Level(0.3f)),
        ("Amblence/wind", () => Noise(14, 0).Band(380, 380, 1.6f).Follow(t => 0.55f + (0.45f * MathF.Sin(t * 19) * MathF.Sin(t * 7))).Looped(2).Level(0.3f)),
        ("Amblence/night", () => Crickets(10).Looped(1).Level(0.22f)),
        ("Amblence/forge", () => Silence(6.4f).With(Clank(1000), 0.2f).With(Clank(1020), 1.1f).With(Clank(980), 2).With(Clank(1000), 3.6f)
            .With(Clank(1010), 4.5f).Room(0.3f).Level(0.35f)),
    ];

    /// <summary>
    /// Recipes.In looks at fields, not methods, so these entries reach All only because Common
    /// spreads them into itself. The names are made when Common is initialised, the sounds not
    /// until their functions are called.
    /// </summary>
    private static IEnumerable<(string, Func<Sample>)> Shows()
    {
        // Each turn has its own sex variable, so the functions that run later still shout in the
        // right voice.
        foreach (var sex in (string[])["male", "female"])
        {
            // Both voices rise by about a quarter, from 165 to 205 Hz or from 320 to 400 Hz; only
            // the length differs between the shows.
            Sample Shout(float length) => sex == "male" ? Cry(165, 205, length, 720, 1200) : Cry(320, 400, length, 950, 1600);
            // The opening Silence gives the show its length, and the layers are timed within it:
            // here the shout starts at 1.25 s, and blow and boom land together at 1.45 s.
            yield return ("Role/role_knife_" + sex,
                () => Silence(2.6f).With(Swing(0.3f, 400, 1300), 0.3f).With(Swing(0.4f, 350, 1200), 0.75f).With(Shout(0.3f), 1.25f, 0.8f)
                    .With(Hit(4, 80), 1.45f).With(Boom(60), 1.45f, 0.7f).Room(0.3f).Level(0.7f));
            // The game asks for the twin blades by "role_wand", and for the staff by "role_doubleknife".
            yield return ("Role/role_wand_" + sex,
                () => Silence(2.4f).With(Swing(0.2f, 900, 2400), 0.2f).With(Swing(0.2f, 1000, 2600), 0.42f).With(Swing(0.22f, 900, 2200), 0.8f)
                    .With(Shout(0.2f), 1.1f, 0.7f).With(Swing(0.25f, 800, 2600), 1.2f).With(Clank(1500), 1.55f, 0.5f).Room(0.3f).Level(0.65f));
            // The sweep starts at 0.3 s and lasts 0.9 s, so it ends at 1.2 s, just as the bells
            // and the boom set in.
            yield return ("Role/role_doubleknife_" + sex,
                () => Silence(2.6f).With(Sweep(300, 2200, 0.9f), 0.3f, 0.6f).With(Shout(0.25f), 1, 0.6f).With(Bells(0.05f, 0, 4, 7, 11), 1.2f, 0.8f)
                    .With(Boom(70), 1.2f, 0.5f).Room(0.5f).Level(0.65f));
            // A quiet tone rises from 0.3 s as the bow is drawn; at 1 s the swing and the tone of
            // SFX/bow_shot start together as the release.
            yield return ("Role/role_bow_" + sex,
                () => Silence(2.6f).With(Tone(190, 300, 0.5f, 0, 0.1f, 0.5f, 0.3f), 0.3f, 0.25f).With(Shout(0.2f), 0.85f, 0.6f).With(Swing(0.3f, 1500, 3500), 1)
                    .With(Tone(320, 110, 0.18f, 0.05f, 0.001f, 0.5f, 0.3f), 1).Room(0.3f).Level(0.65f));
            // The blow at 1.35 s is followed by a clank 0.05 s later; the shout starts 0.2 s ahead
            // of the blow.
            yield return ("Role/role_qiangdun_" + sex,
                () => Silence(2.6f).With(Clank(800), 0.4f, 0.8f).With(Swing(0.3f, 600, 1700), 0.9f).With(Shout(0.28f), 1.15f, 0.8f).With(Hit(2, 110), 1.35f)
                    .With(Clank(1100), 1.4f, 0.5f).Room(0.3f).Level(0.7f));
        }
    }

    /// <summary>The pitch of a step in the five-tone scale; 0 is the D above middle C.</summary>
    private static float Pitch(int step)
    {
        // Semitones above the first note of the octave; there are five, so five steps make an
        // octave.
        int[] scale = [0, 2, 4, 7, 9];
        // Floor rounds down for negative steps too, which keeps the index below within 0 to 4. For
        // step -2 the octave is -1 and the index 3; a plain integer division would give octave 0
        // and index -2, which throws.
        var octave = (int)MathF.Floor(step / 5f);
        // Step 0 is 587.3 Hz and step 5 twice that. Step -2 gives 587.3 * 2^(-1 + 7/12), about 440
        // Hz.
        return 587.3f * MathF.Pow(2, octave + (scale[step - (octave * 5)] / 12f));
    }

    /// <summary>
    /// Plays one note for each step, the starts apart seconds from each other. Notes may ring on
    /// over the next ones; without steps only a very short silence remains.
    /// </summary>
    private static Sample Row(float apart, int[] steps, Func<int, Sample> play)
    {
        var row = Silence(0.01f);
        for (var i = 0; i < steps.Length; i++)
        {
            // The result of With is dropped, here and in the loops below: it changes the sample it
            // is called on and makes it longer where a layer reaches past its end.
            row.With(play(steps[i]), i * apart);
        }
        return row;
    }

    /// <summary>
    /// The overtones lie slightly off whole multiples, at 2.01, 3.02 and 5.4 times the pitch, which
    /// makes the note sound like struck metal. Each note rings 1.1 s, far longer than the usual
    /// gap, so they blend.
    /// </summary>
    private static Sample Bells(float apart, params int[] steps) =>
        Row(apart, steps, s => Metal(1.1f, 0.35f, (Pitch(s), 0.5f), (Pitch(s) * 2.01f, 0.25f), (Pitch(s) * 3.02f, 0.1f), (Pitch(s) * 5.4f, 0.05f)));

    /// <summary>
    /// Half of Pitch puts the strings an octave below the bells for the same step.
    /// </summary>
    private static Sample Zither(float apart, params int[] steps) =>
        Row(apart, steps, s => Instruments.Play("zither", Pitch(s) / 2, 0.2f, s + 20));

    /// <summary>
    /// A knock: the tone drops quickly to the given pitch, from 713 to 620 Hz for Wood(620), and a
    /// very short noise gives the contact.
    /// </summary>
    private static Sample Wood(float pitch) =>
        Tone(pitch * 1.15f, pitch, 0.11f, 0.022f, 0.0008f, 0.3f, 0.25f, 0.1f).With(Noise(0.02f, 0.004f).Band(3000, 2500, 1), 0, 0.3f);

    /// <summary>
    /// The tone falls from twice the pitch to 0.7 of it, so Boom(60) runs from 120 to 42 Hz; the
    /// given pitch is only passed on the way.
    /// </summary>
    private static Sample Boom(float pitch) =>
        Tone(pitch * 2, pitch * 0.7f, 1, 0.2f, 0.002f, 0.2f).With(Noise(0.15f, 0.03f).LowPass(700), 0, 0.9f);

    /// <summary>
    /// The noise has no decay of its own; Follow shapes it, with t running from 0 to 1 over the
    /// sound. The power of 1.6 moves the peak to about 0.65 of the length, so it swells slowly and
    /// ends quickly.
    /// </summary>
    private static Sample Sweep(float from, float to, float seconds) =>
        Noise(seconds, 0).Band(from, to, 5).Follow(t => MathF.Sin(MathF.PI * MathF.Pow(t, 1.6f)));

    /// <summary>
    /// Here the power of 0.8 moves the peak forward to about 0.42 of the length, and squaring the
    /// sine narrows it to a short whoosh.
    /// </summary>
    private static Sample Swing(float seconds, float from, float to) =>
        Noise(seconds, 0).Band(from, to, 2.2f).Follow(t => MathF.Pow(MathF.Sin(MathF.PI * MathF.Pow(t, 0.8f)), 2)).Level(0.5f);

    /// <summary>
    /// The partials at 1.51, 2.33 and 3.74 times the pitch fit no common note, so it rings as a
    /// blow on iron and not as a bell; the short noise is the impact.
    /// </summary>
    private static Sample Clank(float pitch) =>
        Metal(0.7f, 0.14f, (pitch, 0.5f), (pitch * 1.51f, 0.4f), (pitch * 2.33f, 0.35f), (pitch * 3.74f, 0.25f))
            .With(Noise(0.03f, 0.008f).HighPass(2000), 0, 0.6f);

    /// <summary>
    /// Both layers follow the pitch: Step(1, 340, 0.5f) filters noise from 1360 down to 850 Hz over
    /// a tone from 170 to 102 Hz. A higher body makes the thud stronger.
    /// </summary>
    private static Sample Step(int seed, float pitch, float body) =>
        Noise(0.1f, 0.018f, 0.001f, seed).Band(pitch * 4, pitch * 2.5f, 1.2f).With(Tone(pitch * 0.5f, pitch * 0.3f, 0.1f, 0.025f), 0, body).Level(0.35f);

    /// <summary>
    /// The seed also raises the filter's start, 760 Hz for 1 and 940 Hz for 4, so the four hooves
    /// of a gallop differ; a large seed would shift the sound far up.
    /// </summary>
    private static Sample Hoof(int seed) =>
        Noise(0.12f, 0.02f, 0.001f, seed).Band(700 + (seed * 60), 500, 2.5f).With(Tone(130, 70, 0.12f, 0.03f), 0, 0.9f);

    /// <summary>
    /// The thud falls from twice the pitch to 0.6 of it, while the seed changes only the noise of
    /// the impact.
    /// </summary>
    private static Sample Hit(int seed, float pitch) =>
        Tone(pitch * 2, pitch * 0.6f, 0.25f, 0.05f, 0.001f).With(Noise(0.16f, 0.03f, 0.001f, seed).Band(1500, 500, 0.9f), 0, 1.2f).Level(0.65f);

    /// <summary>
    /// Beats come every 0.075 s until 0.1 s before the end and grow louder: 0.6 s holds seven, the
    /// last at 0.45 s with loudness 0.825. At 0.1 s or less there are none.
    /// </summary>
    private static Sample Drumroll(float seconds)
    {
        var roll = Silence(seconds);
        for (float at = 0; at < seconds - 0.1f; at += 0.075f)
        {
            roll.With(Boom(110).LowPass(900), at, 0.3f + (0.7f * at / seconds));
        }
        return roll;
    }

    /// <summary>
    /// Strews count short sounds over the given time. The one function draws from the same dice as
    /// the placing, so a draw added to it moves all that follows.
    /// </summary>
    private static Sample Scatter(float seconds, int count, int seed, Func<Random, Sample> one)
    {
        var all = Silence(seconds);
        var dice = new Random(seed);
        for (var i = 0; i < count; i++)
        {
            var part = one(dice);
            // A sound starts early enough to end within the time, and one longer than the whole
            // starts at 0. Its loudness lies between 0.4 and 1.
            all.With(part, dice.NextSingle() * Math.Max(0, seconds - part.Seconds), 0.4f + (0.6f * dice.NextSingle()));
        }
        return all;
    }

    /// <summary>
    /// Sixty crackles for each second, so 0.25 s holds 15. Each noise takes its own seed from the
    /// dice; with one seed they would all be the same click.
    /// </summary>
    private static Sample Crackle(float seconds) =>
        Scatter(seconds, (int)(seconds * 60), 3, dice => Noise(0.02f, 0.003f, 0.0005f, dice.Next()).HighPass(1500));

    /// <summary>
    /// Each drop rises to 1.7 times its pitch, for example from 500 to 850 Hz.
    /// </summary>
    private static Sample Drops(float seconds, int count) =>
        Scatter(seconds, count, 7, dice =>
        {
            var pitch = 500 + (dice.NextSingle() * 900);
            return Tone(pitch, pitch * 1.7f, 0.09f, 0.025f);
        });

    /// <summary>
    /// The number of knocks is fixed at 14, so a shorter rattle is a denser one.
    /// </summary>
    private static Sample Rattle(float seconds) => Scatter(seconds, 14, 5, dice => Wood(700 + (dice.NextSingle() * 500)));

    /// <summary>
    /// Two sines of unrelated speeds multiplied give an uneven rustle; the outer sine brings it
    /// from silence and back.
    /// </summary>
    private static Sample Paper(float seconds) =>
        Noise(seconds, 0).Band(2200, 3400, 0.9f).Follow(t => MathF.Sin(MathF.PI * t) * (0.5f + (0.5f * MathF.Sin(t * 55) * MathF.Sin(t * 31))));

    /// <summary>
    /// Multiplying t by seconds turns it back into time, so wings beat about 12 times a second at
    /// any length; 1 - t lets them fade away.
    /// </summary>
    private static Sample Wings(float seconds) =>
        Noise(seconds, 0).Band(800, 1300, 1.2f).Follow(t => MathF.Pow(MathF.Abs(MathF.Sin(t * seconds * 38)), 3) * (1 - t));

    /// <summary>
    /// The quick sine makes the voice tremble about 12 times, between 0.2 and full loudness, and
    /// the slow one swells and fades it. The last Band filters voice and breath together.
    /// </summary>
    private static Sample Neigh(int seed) =>
        Tone(900, 520, 0.95f, 0, 0.05f, 0.7f, 0.6f, 0.5f, 0.3f).Follow(t => (0.6f + (0.4f * MathF.Sin(t * 75))) * MathF.Sin(MathF.PI * MathF.Pow(t, 0.7f)))
            .With(Noise(0.9f, 0.4f, 0.1f, seed).Band(1900, 1100, 1.5f), 0, 0.35f).Band(1500, 1000, 1.2f);

    /// <summary>A short cry: a buzzing voice through the two resonances of an open mouth.</summary>
    private static Sample Cry(float from, float to, float seconds, float first, float second)
    {
        // A falling row of overtones makes the buzz, and a little noise the breath.
        Sample Voice() => Tone(from, to, seconds, 0, 0.015f, 0.8f, 0.7f, 0.6f, 0.5f, 0.45f, 0.4f, 0.35f, 0.3f, 0.25f)
            .With(Noise(seconds, 0, 0.01f), 0, 0.35f);
        // The voice is made twice, as each resonance filters one of its own. Loudness is full
        // within the first ninth and then fades to nothing; t must not pass 1, where the power
        // would give NaN.
        return Voice().Band(first, first * 0.85f, 5).With(Voice().Band(second, second * 0.92f, 6), 0, 0.7f)
            .Follow(t => MathF.Min(1, t * 9) * MathF.Pow(1 - t, 0.8f)).Level(0.6f);
    }

    /// <summary>
    /// A crowd of nine cries a second, 126 for 14 s, over a faint murmur of noise and five knocks.
    /// </summary>
    private static Sample Market(float seconds)
    {
        var crowd = Scatter(seconds, (int)(seconds * 9), 11, dice =>
        {
            // A coin toss picks a low or a high speaker: 115 Hz varies from about 104 to 144, 205
            // Hz from about 185 to 256.
            var pitch = (dice.Next(2) == 0 ? 115 : 205) * (0.9f + (dice.NextSingle() * 0.35f));
            // The end pitch is 0.85 to 1.15 times the start, so some voices fall and others rise.
            // The low-pass dulls them, and the sine takes the hard start off each.
            return Cry(pitch, pitch * (0.85f + (dice.NextSingle() * 0.3f)), 0.12f + (dice.NextSingle() * 0.2f), 350 + (dice.NextSingle() * 450),
                900 + (dice.NextSingle() * 900))
                .LowPass(900).Follow(t => MathF.Sin(MathF.PI * t));
        });
        return crowd.With(Noise(seconds, 0).Band(420, 420, 0.8f), 0, 0.05f)
            .With(Scatter(seconds, 5, 12, dice => Wood(300 + (dice.NextSingle() * 300))), 0, 0.25f).Room(0.5f);
    }

    /// <summary>
    /// Thirteen songs, each with one pitch and one bend for all its notes; a bend below 1 makes
    /// them fall, above 1 rise.
    /// </summary>
    private static Sample Birds(float seconds) => Scatter(seconds, 13, 21, dice =>
    {
        float pitch = 2300 + (dice.NextSingle() * 1900), bend = 0.75f + (dice.NextSingle() * 0.6f);
        var song = Silence(0.05f);
        // Next(4) gives 0 to 3, so a song has 2 to 5 notes. They last 0.09 s and start 0.13 s
        // apart, which leaves a short gap between them.
        var notes = 2 + dice.Next(4);
        for (var i = 0; i < notes; i++)
        {
            song.With(Tone(pitch, pitch * bend, 0.09f, 0, 0.02f).Follow(t => MathF.Sin(MathF.PI * t)), i * 0.13f, 0.5f);
        }
        return song;
    });

    /// <summary>
    /// Each of the 26 chirps lasts 0.5 s; the fourth power cuts it into about nine sharp pulses,
    /// and the second sine fades it in and out.
    /// </summary>
    private static Sample Crickets(float seconds) => Scatter(seconds, 26, 31, dice =>
    {
        var pitch = 4200 + (dice.NextSingle() * 500);
        return Tone(pitch, pitch, 0.5f, 0, 0.05f).Follow(t => MathF.Pow(MathF.Abs(MathF.Sin(t * 28)), 4) * MathF.Sin(MathF.PI * t));
    });
}
