namespace Protocol;

public static class RepeatedFields
{
    /// <summary>Lets an initializer fill a record's list from another: <c>rids = { friends }</c>.</summary>
    public static void Add<T>(this List<T> field, IEnumerable<T> values) => field.AddRange(values);
}
