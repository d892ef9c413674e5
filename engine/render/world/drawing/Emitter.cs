using System.Globalization;
using System.Numerics;

namespace Engine.Render;

/// <summary>The forms that particle.fs can draw, in its order. From Icon on they are the cells of <see cref="Stickers"/>.</summary>
enum Form { Puff, Dot, Petal, Leaf, Star, Ring, Cloud, Ray, Haze, Icon }

/// <summary>How a particle lies in space.</summary>
enum Facing { Camera, Ground, Tumbling, Turning }

/// <summary>One kind of particle in an effect. content/effects/README.md explains the words of the files.</summary>
sealed class Emitter
{
    public Form Form;
    public string Icon = "";
    public bool Follows;
    public Facing Faces;
    public float Burst, Rate, Spread = 180, Gravity, Slows, Spin, Tall = 1, Glow, Wait, Thrown, Thick = .1f;
    public Vector2 Life = Vector2.One, Speed;         // from the least to the most
    public Vector3 From, Around, Wind;
    public float[] Sizes = [.2f];                     // over the life, like the colours
    public Colour[] Colours = [Colour.White];

    public Colour ColourAt(float age)
    {
        var (i, next, share) = At(age, Colours.Length);
        return Colour.Mix(Colours[i], Colours[next], share);
    }

    public float SizeAt(float age)
    {
        var (i, next, share) = At(age, Sizes.Length);
        return float.Lerp(Sizes[i], Sizes[next], share);
    }

    static (int, int, float) At(float age, int count)
    {
        float at = age * (count - 1);
        int i = Math.Min((int)at, count - 1);
        return (i, Math.Min(i + 1, count - 1), at - i);
    }

    public static Emitter[] Load(string file)
    {
        var emitters = new List<Emitter>();
        foreach (string line in File.ReadLines(file))
        {
            string[] words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0].StartsWith('#')) continue;
            if (words[0] == "emit")
            {
                emitters.Add(new() { Form = Enum.Parse<Form>(words[1], true), Icon = words.Length > 2 ? words[2] : "" });
                continue;
            }
            var it = emitters[^1];
            float N(int i) => float.Parse(words[i], CultureInfo.InvariantCulture);
            Vector2 Range() => new(N(1), N(Math.Min(2, words.Length - 1)));
            switch (words[0])
            {
                case "follows": it.Follows = true; break;
                case "burst": it.Burst = N(1); break;
                case "rate": it.Rate = N(1); break;
                case "wait": it.Wait = N(1); break;
                case "life": it.Life = Range(); break;
                case "speed": it.Speed = Range(); break;
                case "size": it.Sizes = [.. words.Skip(1).Select((_, i) => N(i + 1))]; break;
                case "spread": it.Spread = N(1); break;
                case "gravity": it.Gravity = N(1); break;
                case "slows": it.Slows = N(1); break;
                case "spin": it.Spin = N(1); break;
                case "tall": it.Tall = N(1); break;
                case "glow": it.Glow = N(1); break;
                case "thrown": it.Thrown = N(1); break;
                case "thick": it.Thick = N(1); break;
                case "from": it.From = new(N(1), N(2), N(3)); break;
                case "wind": it.Wind = new(N(1), N(2), N(3)); break;
                case "around": it.Around = new(N(1), N(2), N(3)); break;
                case "faces": it.Faces = Enum.Parse<Facing>(words[1], true); break;
                case "colour": it.Colours = [.. words.Skip(1).Select(w => Colour.Parse(w))]; break;
                default: throw new FormatException($"what is '{words[0]}'?");
            }
        }
        return [.. emitters];
    }
}
