namespace Client;

/// <summary>A guild's division, 1 to 3, and its place in it; 0 for none.</summary>
public sealed class DanGrade(int grade, int rank)
{
    public int grade = grade;
    public int rank = rank;

    public void Set(int grade, int rank) => (this.grade, this.rank) = (grade, rank);
}
