using System.Globalization;
using System.Numerics;
using Engine.Resources;

namespace Engine.Render;

/// <summary>A season: the colours of one column of palette.txt, and the light and weather that go with them.</summary>
sealed class Season
{
    public const int Slots = 80;

    public required string Name;
    public string Place = "";                         // whose colours these are
    public required Vector3 Sun, Sky, Ground;         // light from the sun, from above and from below
    public Vector3 Fog;                               // as it appears on the screen
    public float Snow, Flakes = 220, FallSpeed = .9f, FlakeSize = 1.9f, Tumble = 1;
    public Form Weather = Form.Petal;                 // what falls from the sky
    public Colour Falling;
    public readonly Vector4[] Colours = new Vector4[Slots];   // linear light, and how far the slot shines by itself
    public readonly float[] Snowy = new float[Slots];

    public bool Bare => Snow > 0;

    /// <param name="slots">Gets the names of the slots, in their order.</param>
    /// <param name="place">Its own palette changes some of them.</param>
    public static Season[] Load(string content, List<string> slots, string place)
    {
        Season[] all =
        [
            new()
            {
                Name = "spring",
                Sun = new(1.46f, 1.31f, 1.08f), Sky = new(.54f, .62f, .74f), Ground = new(.40f, .35f, .30f),
            },
            new()
            {
                Name = "summer",
                Sun = new(1.76f, 1.50f, 1.04f), Sky = new(.41f, .55f, .76f), Ground = new(.37f, .36f, .22f),
                Flakes = 60, FlakeSize = .9f, FallSpeed = .35f, Weather = Form.Dot,
            },
            new()
            {
                Name = "autumn",
                Sun = new(1.62f, 1.22f, .80f), Sky = new(.48f, .52f, .66f), Ground = new(.44f, .32f, .22f),
                FlakeSize = 2.8f, FallSpeed = 1.2f, Weather = Form.Leaf,
            },
            new()
            {
                Name = "winter",
                Sun = new(1.30f, 1.09f, .86f), Sky = new(.49f, .61f, .86f), Ground = new(.34f, .38f, .48f),
                Snow = 1, Flakes = 700, FlakeSize = 1.6f, FallSpeed = 1.7f, Tumble = 0, Weather = Form.Puff,
            },
        ];
        foreach (var season in all)
        {
            season.Place = place;
            Array.Fill(season.Colours, new(.3f, .3f, .3f, 0));      // what the file lacks is grey
        }
        slots.Clear();
        WordFile.Read(Path.Combine(content, "models", "palette.txt"), cells =>
        {
            slots.Add(cells[0]);                      // models know it by its number: it counts even if the line is wrong
            Take(cells, slots.Count - 1);
        });
        string own = Path.Combine(content, "maps", place, "palette.txt");
        if (File.Exists(own)) WordFile.Read(own, cells => Take(cells, slots.IndexOf(cells[0])));
        return all;

        void Take(string[] cells, int slot)
        {
            for (int i = 0; i < all.Length; i++)
            {
                int column = i + 1;
                while (cells[column] == "=") column--;
                var rgb = Rgb(cells[column]);
                all[i].Colours[slot] = new(MathF.Pow(rgb.X, 2.2f), MathF.Pow(rgb.Y, 2.2f), MathF.Pow(rgb.Z, 2.2f), Number(cells[5]));
                all[i].Snowy[slot] = Number(cells[6]);
                if (cells[0] == "fog") all[i].Fog = rgb;
                if (cells[0] == "petal") all[i].Falling = new((byte)(rgb.X * 255), (byte)(rgb.Y * 255), (byte)(rgb.Z * 255));
            }
        }
    }

    public Season Copy()
    {
        var copy = new Season { Name = Name, Sun = Sun, Sky = Sky, Ground = Ground, Fog = Fog };
        copy.Mix(this, this, 0);
        return copy;
    }

    /// <summary>Becomes something between two seasons.</summary>
    public void Mix(Season a, Season b, float t)
    {
        Name = a.Name;
        Sun = Vector3.Lerp(a.Sun, b.Sun, t);
        Sky = Vector3.Lerp(a.Sky, b.Sky, t);
        Ground = Vector3.Lerp(a.Ground, b.Ground, t);
        Fog = Vector3.Lerp(a.Fog, b.Fog, t);
        Snow = float.Lerp(a.Snow, b.Snow, t);
        for (int i = 0; i < Slots; i++)
        {
            Colours[i] = Vector4.Lerp(a.Colours[i], b.Colours[i], t);
            Snowy[i] = b.Snowy[i];
        }
        var weather = t < .5f ? a : b;                // the one thins out before the other begins
        Flakes = weather.Flakes * MathF.Abs(2 * t - 1);
        FallSpeed = weather.FallSpeed;
        FlakeSize = weather.FlakeSize;
        Tumble = weather.Tumble;
        (Weather, Falling) = (weather.Weather, weather.Falling);
    }

    static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    static Vector3 Rgb(string hex)
    {
        int rgb = Convert.ToInt32(hex, 16);
        return new Vector3(rgb >> 16, rgb >> 8 & 255, rgb & 255) / 255;
    }
}
