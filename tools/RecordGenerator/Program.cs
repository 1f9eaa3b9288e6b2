using RecordGenerator;

if (args.Length != 2)
{
    Console.Error.WriteLine("RecordGenerator SCHEMA-FOLDER OUTPUT-FOLDER: writes the C# sources of all records, ids and tables of the schema");
    return 2;
}

var (schemaFolder, outputFolder) = (args[0], args[1]);
try
{
    var tables = ProtoFile.Read(Path.Combine(schemaFolder, "tables.proto"));
    Save("game", RecordWriter.Write(ProtoFile.Read(Path.Combine(schemaFolder, "game.proto"))));
    Save("account", RecordWriter.Write(ProtoFile.Read(Path.Combine(schemaFolder, "account.proto"))));
    Save("directory", RecordWriter.Write(ProtoFile.Read(Path.Combine(schemaFolder, "directory.proto"))));
    Save("maps", RecordWriter.Write(ProtoFile.Read(Path.Combine(schemaFolder, "maps.proto")), stringsStartEmpty: true));
    Save("tables", RecordWriter.Write(tables, stringsStartEmpty: true));
    Save("keys", KeyWriter.Write(tables, Sheet("key_records"), Sheet("table_keys")));
    Save("protocol_enums", EnumWriter.Write("tarvo", Sheet("protocol_enums")));
    Save("client_enums", EnumWriter.Write("Client", Sheet("client_enums")));
    Save("client_constants", EnumWriter.WriteConstants("Client", Sheet("client_constants")));
    Save("commands", CommandWriter.Write(Sheet("commands")));
    Save("windows", WindowWriter.Write(Sheet("windows")));
    return 0;
}
catch (SchemaException fault)
{
    Console.Error.WriteLine(fault.Message);
    return 1;
}

Sheet Sheet(string name) => RecordGenerator.Sheet.Read(Path.Combine(schemaFolder, name + ".tsv"));

void Save(string name, string source)
{
    Directory.CreateDirectory(outputFolder);
    File.WriteAllText(Path.Combine(outputFolder, name + ".cs"), source);
}
