/*
 * Reads a score and mixes it into two channels, which Qoa then packs. Read only stores settings,
 * names and the text of the voices; Perform takes that text apart through Notes, Words and Key, so
 * a name may be used above the line that defines it. Perform first lists all notes with their
 * times, then has Instruments play each different one once, and lays the results into both ears.
 * Echo, looping and levelling follow in that order, as each works on the result of the one before.
 */
using System.Globalization;

namespace ContentBuilder;

/// <summary>
/// Plays a piece of music written down as text:
/// <code>
/// tempo 66                       beats a minute
/// key 62                         the pitch of degree 1 as a piano key: 62 is D
/// room 0.35                      how much it echoes
/// let I = 1,_ 5,_ 1_ 3_          a name (a capital letter and whatever follows) for some notes
/// once                           does not go round: the last echoes stay at its end
/// order A B A                    the sections, one after the other
/// [A]                            a section: its voices play together
/// flute 0.5 0.2: 3 5 6 - | 1' -  instrument, loudness, side (-1 left to 1 right), notes
/// </code>
/// Notes are degrees 1 to 7 of the major scale (0 rests), one beat each; ' and , shift by an octave, _ halves, . adds a half,
/// a following - adds a beat, + joins notes to a chord, * repeats a note quickly.
/// </summary>
internal sealed class Score
{
    /// <summary>
    /// Semitones above degree 1.
    /// </summary>
    private static readonly int[] s_scale = [0, 2, 4, 5, 7, 9, 11];

    private readonly Dictionary<string, string> _names = [];
    private readonly Dictionary<string, List<(string Instrument, float Volume, float Side, string Notes)>> _sections = [];
    private readonly string _file;
    private string[] _order = [];
    /// <summary>
    /// What holds for a file without the matching lines: a beat of one second, and some echo.
    /// </summary>
    private float _beat = 1, _room = 0.3f;
    private int _key = 60;
    private bool _once;

    private Score(string file) => _file = file;

    public static void Play(string file, Stream to)
    {
        var score = new Score(Path.GetFileName(file));
        score.Read(File.ReadAllLines(file));
        Qoa.Write(to, score.Perform(), Sample.Rate);
    }

    private void Read(string[] lines)
    {
        List<(string, float, float, string)>? section = null;
        for (var i = 0; i < lines.Length; i++)
        {
            var line = lines[i].Split('#')[0].Trim();
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            try
            {
                switch (words)
                {
                    case []:
                        break;
                    case ["tempo", string tempo]:
                        // Seconds a beat: tempo 66 gives 0.91.
                        _beat = 60 / Number(tempo);
                        break;
                    case ["key", string key]:
                        _key = int.Parse(key, CultureInfo.InvariantCulture);
                        break;
                    case ["room", string room]:
                        _room = Number(room);
                        break;
                    case ["once"]:
                        _once = true;
                        break;
                    case ["order", .. string[] order]:
                        _order = order;
                        break;
                    case ["let", string name, "=", ..]:
                        // A name given twice makes Add throw, which is reported below with its
                        // line. The same goes for sections.
                        _names.Add(name, line[(line.IndexOf('=') + 1)..]);
                        break;
                    case [string head] when head.StartsWith('['):
                        // The dictionary and the local share one list, so the voices on the
                        // following lines land in this section.
                        _sections.Add(head.Trim('[', ']'), section = []);
                        break;
                    case [string instrument, string volume, string side, ..] when side.EndsWith(':') && section != null:
                        // The colon must touch the side, as in "0.2:", because that is how a voice
                        // is recognised. The notes are what follows the first colon.
                        section.Add((instrument, Number(volume), Number(side.TrimEnd(':')), line[(line.IndexOf(':') + 1)..]));
                        break;
                    default:
                        throw new InvalidDataException("unknown words");
                }
            }
            catch (Exception e) when (e is FormatException or InvalidDataException or ArgumentException)
            {
                throw new InvalidDataException($"{_file}({i + 1}): {e.Message} in '{line}'", e);
            }
        }
    }

    private float[][] Perform()
    {
        // Three takes of each note keep repeated ones from sounding like a machine.
        const int Takes = 3;
        List<(float At, (string Instrument, float Pitch, float Seconds, int Take) Note, float Volume, float Side)> notes = [];
        float start = 0;
        var seed = 1;
        foreach (var name in _order)
        {
            // Each voice starts at the section's start, and the next section waits for the longest
            // one.
            var end = start;
            foreach ((var instrument, var volume, var side, var text) in _sections[name])
            {
                var at = start;
                foreach ((var keys, var beats, var quick) in Notes(text))
                {
                    var seconds = beats * _beat;
                    // Strokes of a quick note are at least 0.085 seconds apart unless the note
                    // itself is shorter: 0.91 seconds make 10 strokes of 0.091.
                    var times = quick ? Math.Max(1, (int)(seconds / 0.085f)) : 1;
                    for (var time = 0; time < times; time++)
                    {
                        for (var i = 0; i < keys.Length; i++)
                        {
                            // Key 69 is 440 Hz and 12 keys double it, so key 62 gives about 293.7
                            // Hz.
                            var pitch = 440 * MathF.Pow(2, (keys[i] - 69) / 12f);
                            // The notes of a chord follow each other by 35 milliseconds, and each
                            // note is up to 16 late. The seed counts from 1 in every run, so this
                            // unevenness is the same each time.
                            var late = (time * seconds / times) + (i * 0.035f) + (0.008f * (seed % 3));
                            // The loudness uses the seed after it was raised: with seed 1 the take
                            // is 1 and the factor is 0.9 + 0.05 * 2 = 1.
                            notes.Add((at + late, (instrument, pitch, seconds / times, seed++ % Takes), volume * (0.9f + (0.05f * (seed % 4))), side));
                        }
                    }
                    at += seconds;
                }
                end = Math.Max(end, at);
            }
            start = end;
        }
        // Notes alike in instrument, pitch, length and take are played once and shared. Playing
        // them in parallel works because each call has its own Random and buffers.
        var played = notes.Select(n => n.Note).Distinct().AsParallel()
            .ToDictionary(n => n, n => Instruments.Play(n.Instrument, n.Pitch, n.Seconds, n.Take + (int)n.Pitch).Data);
        // The last echoes are laid over the beginning, so that the piece can go round.
        int length = (int)(start * Sample.Rate), tail = Sample.Rate * 4;
        float[][] ears = [new float[length + tail], new float[length + tail]];
        foreach ((var at, (string, float, float, int) note, var volume, var side) in notes)
        {
            var data = played[note];
            // Sound that reaches more than four seconds past the end is cut off.
            int first = (int)(at * Sample.Rate), count = Math.Min(data.Length, length + tail - first);
            // The squares of both factors add up to the square of the volume, so a voice is
            // equally strong wherever it stands: the middle gives 0.71 to each ear. The side must
            // lie in -1..1 for the roots to exist.
            float left = volume * MathF.Sqrt((1 - side) / 2), right = volume * MathF.Sqrt((1 + side) / 2);
            for (var i = 0; i < count; i++)
            {
                ears[0][first + i] += data[i] * left;
                ears[1][first + i] += data[i] * right;
            }
        }
        float loudest = 0;
        for (var ear = 0; ear < 2; ear++)
        {
            // The right ear's delays are 23 samples longer, which makes the echo sound wide.
            float[] dry = ears[ear], wet = Reverb.Run(dry, 2.2f, ear * 23);
            for (var i = 0; i < dry.Length; i++)
            {
                dry[i] += wet[i] * _room;
            }
            if (!_once)
            {
                for (var i = 0; i < tail; i++)
                {
                    dry[i] += dry[length + i];
                }
                ears[ear] = dry[..length];
            }
            // Measured after echo and folding, which both add loudness, and over both ears, so
            // that one common factor keeps their balance.
            loudest = Math.Max(loudest, ears[ear].Max(MathF.Abs));
        }
        foreach (var ear in ears)
        {
            for (var i = 0; i < ear.Length; i++)
            {
                ear[i] *= 0.8f / loudest;
            }
        }
        return ears;
    }

    private IEnumerable<(int[] Keys, float Length, bool Quick)> Notes(string text)
    {
        (int[] Keys, float Length, bool Quick)? last = null;
        foreach (var word in Words(text))
        {
            // A note is held back until the next word shows whether it goes on, so "3 - -" comes
            // out once with three beats. A rest can be lengthened the same way.
            if (word == "-" && last is { } held)
            {
                last = held with { Length = held.Length + 1 };
                continue;
            }
            if (last is { } done)
            {
                yield return done;
            }
            float length = 1;
            foreach (var c in word)
            {
                // Signs multiply and count wherever they stand in the word: "1_." lasts 0.75
                // beats, and "1_+3_" a quarter, not a half.
                length *= c switch { '_' => 0.5f, '.' => 1.5f, _ => 1 };
            }
            // A rest has no keys, so it sounds nothing but still moves the time on.
            last = (word[0] == '0' ? [] : [.. word.Split('+').Select(Key)], length, word.Contains('*'));
        }
        if (last is { } end)
        {
            yield return end;
        }
    }

    private IEnumerable<string> Words(string text)
    {
        foreach (var word in text.Split([' ', '|'], StringSplitOptions.RemoveEmptyEntries))
        {
            if (!char.IsAsciiLetterUpper(word[0]))
            {
                yield return word;
                continue;
            }
            // Names may contain other names. The words come out as one flat row, so a "-" after a
            // name lengthens that name's last note.
            foreach (var inner in Words(_names.GetValueOrDefault(word) ?? throw new InvalidDataException($"{_file}: '{word}' has no notes")))
            {
                yield return inner;
            }
        }
    }

    private int Key(string note)
    {
        var degree = note[0] - '1';
        if (degree is < 0 or > 6)
        {
            throw new InvalidDataException($"{_file}: '{note}' is no note");
        }
        // With key 62, "5'" gives 62 + 7 + 12 = 81 and "7," gives 62 + 11 - 12 = 61.
        return _key + s_scale[degree] + (12 * (note.Count(c => c == '\'') - note.Count(c => c == ',')));
    }

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
