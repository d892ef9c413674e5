using System.Buffers.Binary;
using Engine;
using Engine.Render;

namespace Tests.Render;

public sealed class PictureTests : Paper
{
    int Draw(Action draw)
    {
        Canvas.Begin();
        draw();
        return Canvas.Quads;
    }

    [Theory]
    [InlineData("CommonIcon", "Bronz_Coin", "coin-copper")]
    [InlineData("MainUI", "Bronz_Coin", "coin-copper")]
    [InlineData("MainUI", "coin-gold", "coin-gold")]  // a picture's own name serves as well
    [InlineData("MainUI", "", "")]
    public void The_tables_names_lead_to_pictures(string atlas, string sprite, string picture) =>
        Assert.Equal(picture, Pictures.Find(atlas, sprite));

    [Fact]
    public void A_missing_sprite_draws_nothing_and_is_told_once()
    {
        for (int i = 0; i < 3; i++)
        {
            Assert.Equal(0, Draw(() => Pictures.Icon(Pictures.Find("MainUI", "nonsense"), new(0, 0, 100, 100))));
            Assert.Equal(0, Draw(() => Pictures.Frame("gone", new(0, 0, 100, 100))));
        }
        Complaints.Expect("nonsense", "gone");
    }

    [Fact]
    public void Every_name_leads_to_a_picture_that_exists()
    {
        string file = Path.Combine(App.Surroundings.ContentFolder, "sprites/names.txt");
        foreach (string line in File.ReadLines(file).Where(l => l != "" && l[0] != '#'))
            Assert.True(Pictures.Has(line.Split(' ', StringSplitOptions.RemoveEmptyEntries)[2]), line);
    }

    [Fact]
    public void Each_picture_of_the_list_is_there_as_large_as_it_says()
    {
        string folder = Path.Combine(App.Surroundings.ContentFolder, "sprites");
        foreach (string[] words in File.ReadLines(Path.Combine(folder, "pictures.txt")).Where(l => l[0] != '#').Select(l => l.Split(' ')))
        {
            using var picture = new BinaryReader(File.OpenRead(Path.Combine(folder, words[0] + ".png")));
            picture.BaseStream.Position = 16;         // a PNG begins with its size
            Assert.Equal((words[0], words[2], words[3]), (words[0], $"{Number()}", $"{Number()}"));
            int Number() => BinaryPrimitives.ReadInt32BigEndian(picture.ReadBytes(4));
        }
    }

    [Fact]
    public void What_is_clipped_away_costs_nothing() => Assert.Equal(1, Draw(() =>
    {
        Canvas.PushClip(new(0, 0, 50, 50));
        Pictures.Fill(new(0, 60, 50, 50), Colour.White);
        Pictures.Fill(new(40, 40, 50, 50), Colour.White);
        Canvas.PopClip();
    }));

    [Fact]
    public void Things_that_grow_do_not_fill_the_atlas()
    {
        for (int i = 0; i < 300; i++)
            Draw(() =>
            {
                Pictures.Icon("coin-gold", new(0, 0, 60 + i / 4f, 60 + i / 4f));
                Canvas.PushView(new(500, 500), 0.5f + i / 300f);
                Writer.Draw(Writer.Layout("Master Shen", Style), Style, new(400, 400, 200, 40));
                Canvas.PopView();
            });
        Assert.InRange(Canvas.Atlas.Add(new Colour[400 * 400], 400, 400).Y, 0, Atlas.Height / 5);     // below all that is there
    }

    [Fact]
    public void When_the_atlas_is_full_only_what_nobody_needs_gives_way()
    {
        const int side = 390;                         // fifty of them would fill it
        Sprite Paint(int side = side) => Canvas.Atlas.Add(new Colour[side * side], side, side);

        Canvas.Begin();
        Sprite needed = Paint(), forgotten = Paint(20);
        for (int i = 0; i < 200; i++)
        {
            Canvas.Begin();
            Assert.True(Canvas.Atlas.Has(needed));
            var made = Paint();
            Assert.False(Canvas.Atlas.IsFull);
            Assert.True(Math.Abs(made.X - needed.X) >= side || Math.Abs(made.Y - needed.Y) >= side);
        }
        Assert.False(Canvas.Atlas.Has(forgotten));
    }
}
