// Paints the drawings in art/interface that are new or have changed, each into a picture of its own under content/sprites, with a list of
// all; and makes the game's icon. From the root of the project:
//   dotnet run --project tools/painter                     whatever has changed
//   dotnet run --project tools/painter -- sheet.png coin   only a contact sheet of the drawings whose path contains a word
using Painter;

if (args.Length > 0)
{
    ContactSheet.Save(Drawing.All.Where(d => args.Length < 2 || args[1..].Any(word => d.File.Contains(word) || d.Name.Contains(word))), args[0]);
    return;
}
if (Drawing.All.GroupBy(d => d.Name).FirstOrDefault(same => same.Count() > 1) is { } twins)
    throw new InvalidOperationException($"Two drawings have one name: {string.Join(" and ", twins.Select(d => d.File))}");
var painted = Gallery.Renew(Drawing.All);
Console.WriteLine(painted.Count == 0 ? "No drawing has changed." : $"Painted: {string.Join(", ", painted.Select(d => d.Name))}");
if (painted.Any(d => d.Name == AppIcon.Mark)) AppIcon.Save();
