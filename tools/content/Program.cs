using Game.Content;

// content [FOLDER [FILE]]: compiles the tables of a folder, and writes the master-data file if one is named.

string folder = args.Length > 0 ? args[0] : "content/tables";
var content = new Content(folder);
foreach (var mistake in content.Mistakes) Console.Error.WriteLine(mistake);
if (content.Mistakes.Count > 0) return 1;
if (args.Length > 1) File.WriteAllBytes(args[1], content.File);
return 0;
