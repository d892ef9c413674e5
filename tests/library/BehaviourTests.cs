using Engine;
using Kembrel;

namespace Tests.Library;

public sealed class BehaviourTests : IDisposable
{
    sealed class Listener : BetterBehavior
    {
        public readonly List<string> Heard = [];
        protected override void OnInit() => Heard.Add("init");
        protected override void OnSetActive(bool active) => Heard.Add(active ? "on" : "off");
    }

    sealed class Service : Singleton<Service>;
    sealed class Stage : SceneSingleton<Stage>;

    readonly App app = new();

    public void Dispose() => app.Dispose();

    [Theory]                                          // "." is a frame, "-" hides, "+" shows
    [InlineData(".-+-+", "init on off on off on")]
    [InlineData("-+.", "off init on")]
    [InlineData("..", "init on")]
    public void A_behaviour_hears_of_its_beginning_once_and_of_each_change(string acts, string heard)
    {
        var node = new Node("it");
        var listener = node.Add<Listener>();
        foreach (char act in acts)
            if (act == '.') app.Pass(0.1, 0.1f);
            else node.Active = act == '+';
        Assert.Equal(heard, string.Join(' ', listener.Heard));
    }

    [Fact]
    public void There_is_one_singleton_and_it_outlasts_scenes()
    {
        App.Scenes.Define("next", () => { });
        var first = Service.LazyInst;
        Assert.Same(first, Service.LazyInst);
        Assert.Equal("[S]Tests.Library.BehaviourTests+Service", first.Node.Name);
        Assert.Equal("[S]Kembrel/CSP", CSP.LazyInst.Node.Name);

        var other = new Node("other");
        other.Add<Service>();
        first.Node.Add<Service>();
        App.Scenes.Load("next");
        app.Pass(0.1);
        Assert.False(other.Exists);
        Assert.Single(first.Node.Components);
        Assert.Same(first, Service.Inst);

        first.Node.Remove();
        Assert.Null(Service.Inst);
        var second = Service.LazyInst;                // before the old one is taken apart
        app.Pass(0.1);
        Assert.Same(second, Service.Inst);
        Assert.NotSame(first, second);
    }

    [Fact]
    public void A_second_scene_singleton_is_refused_until_the_first_is_gone()
    {
        var first = new Node("first").Add<Stage>();
        new Node("second").Add<Stage>();
        Complaints.Expect("is already exist. Some release error may not exist.");
        Assert.Same(first, Stage.Inst);
        first.Node.Remove();
        Assert.Null(Stage.Inst);
        var third = new Node("third").Add<Stage>();
        app.Pass(0.1);
        Assert.Same(third, Stage.Inst);
    }

    [Fact]
    public void A_lazy_value_is_made_once_there_is_something()
    {
        int asked = 0;
        var lazy = new LazyVal<string>(() => ++asked < 3 ? null : $"made at {asked}");
        Assert.Equal([null, null, "made at 3", "made at 3"], [lazy.Val, lazy.Val, lazy.Val, (string?)lazy]);
    }
}
