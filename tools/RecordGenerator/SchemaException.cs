namespace RecordGenerator;

/// <summary>A fault in a schema file, in the form that the build shows as an error: "file(line): error: text".</summary>
internal sealed class SchemaException(string file, int line, string text) : Exception($"{file}({line}): error SCHEMA: {text}");
