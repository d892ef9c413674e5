using System.Numerics;
using Engine;
using Engine.Audio;
using Engine.Render;

namespace Game.Courtyard;

/// <summary>A class in rows on the courtyard: the master leads, the drum gives the beat, nobody is quite on it.</summary>
sealed class Drill : Component
{
    const int Rows = 3, Columns = 4;
    const float Gap = 2.1f, Beat = 2.4f;

    static readonly string[] forms = ["Punch", "Punch", "Kick", "Punch", "Kick", "Bow"];

    readonly List<Person> people = [];

    protected override void OnWake()
    {
        var random = App.Surroundings.Random;
        for (int i = 0; i < Rows * Columns; i++)
            Add(Wardrobe.Pupil(random, 0), new((i % Columns - (Columns - 1) / 2f) * Gap, 0, i / Columns * Gap), 180, 1);
        Add(Wardrobe.Master(old: true), new(0, 0, -2.6f), 0, 1.2f);
        Node.Add<AudioSource>();
    }

    protected override void OnStart() => Run(Lesson());

    void Add(Person person, Vector3 place, float yaw, float size)
    {
        new Node("Trainee", Node) { Position = place, Yaw = yaw, Scale = new(size) }.Add(person);
        people.Add(person);
    }

    IEnumerator<Wait> Lesson()
    {
        for (int i = 0; ; i++)
        {
            Node.Get<AudioSource>()?.PlayOnce("drum");
            foreach (var person in people) person.Play(forms[i % forms.Length], again: true);
            yield return Wait.Seconds(Beat);
        }
    }
}
