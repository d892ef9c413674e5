using Game.Content;

// content [FOLDER]        lists every mistake in the tables of a folder.
// content FOLDER FILE     makes the master-data file of them, if there is none. Each build of the game does that.

string folder = args.Length > 0 ? args[0] : "content/tables";
var content = new Content(folder);
var mistakes = content.Mistakes;
if (mistakes.Count == 0) mistakes = content.Check();
if (mistakes.Count == 0 && args.Length > 1) File.WriteAllBytes(args[1], content.File);

foreach (var mistake in mistakes) Console.WriteLine(mistake);
return mistakes.Count == 0 ? 0 : 1;
