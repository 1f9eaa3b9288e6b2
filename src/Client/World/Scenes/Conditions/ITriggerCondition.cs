namespace Client;

/// <summary>Decides from the parameters of an event whether a trigger fires.</summary>
public interface ITriggerCondition
{
    bool CheckCondition(BaseSceneTrigger sceneTrigger, object? param1, object? param2);

    /// <summary>Null for a text that is no number.</summary>
    static int? Number(string? text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : null;
}
