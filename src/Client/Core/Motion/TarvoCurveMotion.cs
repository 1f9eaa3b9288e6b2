namespace Client;

/// <summary>The companion of <see cref="TarvoCurve"/>; it holds nothing.</summary>
public sealed class TarvoCurveMotion;
