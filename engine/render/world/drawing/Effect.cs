using System.Globalization;
using System.Numerics;

namespace Engine.Render;

/// <summary>The forms that particle.fs can draw, in its order. From Icon on they are the cells of <see cref="Stickers"/>.</summary>
enum Form { Puff, Dot, Petal, Leaf, Star, Ring, Cloud, Ray, Haze, Icon }

/// <summary>How a particle lies in space.</summary>
enum Facing { Camera, Ground, Tumbling, Turning }

/// <summary>One kind of particle in an effect. content/effects/README.md explains the words of the files.</summary>
sealed class Layer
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

    public static Layer[] Load(string file)
    {
        var layers = new List<Layer>();
        foreach (string line in File.ReadLines(file))
        {
            string[] words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0].StartsWith('#')) continue;
            if (words[0] == "emit")
            {
                layers.Add(new() { Form = Enum.Parse<Form>(words[1], true), Icon = words.Length > 2 ? words[2] : "" });
                continue;
            }
            var l = layers[^1];
            float N(int i) => float.Parse(words[i], CultureInfo.InvariantCulture);
            Vector2 Range() => new(N(1), N(Math.Min(2, words.Length - 1)));
            switch (words[0])
            {
                case "follows": l.Follows = true; break;
                case "burst": l.Burst = N(1); break;
                case "rate": l.Rate = N(1); break;
                case "wait": l.Wait = N(1); break;
                case "life": l.Life = Range(); break;
                case "speed": l.Speed = Range(); break;
                case "size": l.Sizes = [.. words.Skip(1).Select((_, i) => N(i + 1))]; break;
                case "spread": l.Spread = N(1); break;
                case "gravity": l.Gravity = N(1); break;
                case "slows": l.Slows = N(1); break;
                case "spin": l.Spin = N(1); break;
                case "tall": l.Tall = N(1); break;
                case "glow": l.Glow = N(1); break;
                case "thrown": l.Thrown = N(1); break;
                case "thick": l.Thick = N(1); break;
                case "from": l.From = new(N(1), N(2), N(3)); break;
                case "wind": l.Wind = new(N(1), N(2), N(3)); break;
                case "around": l.Around = new(N(1), N(2), N(3)); break;
                case "faces": l.Faces = Enum.Parse<Facing>(words[1], true); break;
                case "colour": l.Colours = [.. words.Skip(1).Select(w => Colour.Parse(w))]; break;
                default: throw new FormatException($"what is '{words[0]}'?");
            }
        }
        return [.. layers];
    }
}
