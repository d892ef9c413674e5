// Paints the drawings in art/interface and packs each of its folders into one picture under
// content/sprites, with a list of all names and places; and makes the game's icon. From the root of the project:
//   dotnet run --project tools/painter                     all of it
//   dotnet run --project tools/painter -- sheet.png coin   only a contact sheet of the drawings whose path contains a word
using Painter;

if (args.Length > 0)
{
    ContactSheet.Save(Drawing.All.Where(d => args.Length < 2 || args[1..].Any(word => d.File.Contains(word) || d.Name.Contains(word))), args[0]);
    return;
}
if (Drawing.All.GroupBy(d => d.Name).FirstOrDefault(same => same.Count() > 1) is { } twins)
    throw new InvalidOperationException($"Two drawings have one name: {string.Join(" and ", twins.Select(d => d.File))}");
using var list = new StringWriter { NewLine = "\n" };
list.WriteLine("# folder/name  x y width height  pixels per unit");
list.WriteLine("# and for frames, in units: borders (left top right bottom), bleed (the same)");
foreach (var folder in Drawing.All.GroupBy(d => d.Folder)) Packing.Save(folder, $"content/sprites/{folder.Key}.png", list);
File.WriteAllText("content/sprites/pictures.txt", list.ToString());
AppIcon.Save();
