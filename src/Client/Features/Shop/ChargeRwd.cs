namespace Client;

/// <summary>How many more purchases at a price bring a bonus.</summary>
public sealed record ChargeRwd(int rmb, int leftTime, int totalTime);
