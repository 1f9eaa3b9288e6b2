/*
 * Runs the generator: reads the .proto files and sheets of the schema folder and saves one C#
 * source for each result in the output folder. The .proto files are handled package by package,
 * then the sheets one by one. The exit code is 0 on success, 1 for a fault in the schema and 2 for
 * a wrong number of arguments.
 */
using RecordGenerator;

if (args.Length != 2)
{
    Console.Error.WriteLine("RecordGenerator SCHEMA-FOLDER OUTPUT-FOLDER: writes the C# sources of all records, ids and tables of the schema");
    return 2;
}

var (schemaFolder, outputFolder) = (args[0], args[1]);
try
{
    // The ordinal order doesn't depend on the machine's culture; it decides which file of a
    // package is the first.
    foreach (var package in Directory.GetFiles(schemaFolder, "*.proto").Order(StringComparer.Ordinal).GroupBy(ProtoFile.PackageOf))
    {
        var file = ProtoFile.Read(package);
        var isTables = package.Any(path => Path.GetFileName(path) == "tables.proto");
        // The build expects a source for each file: the first one gets the classes of all.
        foreach (var path in package.Skip(1))
        {
            Save(Path.GetFileNameWithoutExtension(path), "");
        }
        Save(Path.GetFileNameWithoutExtension(package.First()),
            RecordWriter.Write(file, stringsStartEmpty: isTables || file.Package.StartsWith("tools.", StringComparison.Ordinal)));
        if (isTables)
        {
            Save("keys", KeyWriter.Write(file, Sheet("key_records"), Sheet("table_keys")));
        }
    }
    // The rows of the commands sheet become the CS_CMD members that the source from CommandWriter
    // names.
    Save("protocol_enums", EnumWriter.Write("tarvo", Sheet("protocol_enums"), ("CS_CMD", Sheet("commands"))));
    Save("client_enums", EnumWriter.Write("Client", Sheet("client_enums"), ("TarvoWindowEnum", Sheet("windows")), ("EEventType", Sheet("events"))));
    Save("client_constants", EnumWriter.WriteConstants("Client", Sheet("client_constants")));
    Save("events", EventWriter.Write(Sheet("events")));
    Save("commands", CommandWriter.Write(Sheet("commands")));
    Save("windows", WindowWriter.Write(Sheet("windows")));
    return 0;
}
catch (SchemaException fault)
{
    Console.Error.WriteLine(fault.Message);
    return 1;
}

// The function hides the class of the same name here, hence the full name.
Sheet Sheet(string name) => RecordGenerator.Sheet.Read(Path.Combine(schemaFolder, name + ".tsv"));

void Save(string name, string source)
{
    Directory.CreateDirectory(outputFolder);
    File.WriteAllText(Path.Combine(outputFolder, name + ".cs"), source);
}
