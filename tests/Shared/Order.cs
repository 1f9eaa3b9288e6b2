using Tests;
using Xunit.Sdk;
using Xunit.v3;

[assembly: TestCaseOrderer(typeof(Order))]
[assembly: TestCollectionOrderer(typeof(Order))]

namespace Tests;

/// <summary>Tests run by their names, or shuffled by the number in TEST_ORDER. The restless player and the tour come last:
/// they change every setting that has a button.</summary>
public sealed class Order : ITestCaseOrderer, ITestCollectionOrderer
{
    public IReadOnlyCollection<T> OrderTestCases<T>(IReadOnlyCollection<T> testCases) where T : notnull, ITestCase =>
        Arrange(testCases, test => test.TestCaseDisplayName);

    public IReadOnlyCollection<T> OrderTestCollections<T>(IReadOnlyCollection<T> testCollections) where T : ITestCollection =>
        [.. Arrange(testCollections, collection => collection.TestCollectionDisplayName)
            .OrderBy(collection => Array.FindIndex([".RestlessTests", ".TourTests"], collection.TestCollectionDisplayName.Contains))];

    private static T[] Arrange<T>(IEnumerable<T> things, Func<T, string> name)
    {
        T[] all = [.. things.OrderBy(name, StringComparer.Ordinal)];
        if (int.TryParse(Environment.GetEnvironmentVariable("TEST_ORDER"), out var seed))
        {
            new Random(seed).Shuffle(all);
        }
        return all;
    }
}
