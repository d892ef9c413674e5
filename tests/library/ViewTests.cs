using Engine;
using Kembrel;

namespace Tests.Library;

public sealed class ViewTests : IDisposable
{
    sealed class Purse : UICenter.UIControllerBase<Purse>;

    sealed class Coins : ViewModel<Coins>
    {
        public override Coins Clone() => new();
    }

    sealed class CoinsView : View<Coins>
    {
        public int Drawn;
        public (Coins? Old, Coins? Now) Unbound;
        protected override void OnUpdateView() => Drawn++;
        protected override void OnUnbind(Coins? oldModel) => Unbound = (oldModel, Model);
    }

    readonly App app = new();

    public void Dispose() => app.Dispose();

    [Fact]
    public void There_is_one_controller_of_each_type()
    {
        var first = new Node("first").Add<Purse>();
        Assert.Throws<KeyNotFoundException>(() => Purse.Inst);        // not before its first frame
        app.Frame(0.1f);
        Assert.Same(first, Purse.Inst);

        var second = new Node("second").Add<Purse>();
        app.Frame(0.1f);
        Complaints.Expect("are already registered");
        Assert.Same(first, Purse.Inst);
        Assert.Throws<InvalidOperationException>(() => UICenter.DeReg(second));

        first.Remove();
        UICenter.Reg(second);
        Assert.Same(second, Purse.Inst);
    }

    [Fact]
    public void A_view_draws_its_model_once_for_each_change()
    {
        var (view, model) = (new Node("view").Add<CoinsView>(), new Coins());
        view.Bind(model);
        view.UpdateView();
        view.UpdateView();
        Assert.Equal(1, view.Drawn);
        model.SetDirty();
        view.UpdateView();
        Assert.Equal(2, view.Drawn);
        model.SetDirty();
        Assert.Same(model, model.PreRender());
        view.UpdateView();
        Assert.Equal(2, view.Drawn);

        view.UnBind();
        Assert.Equal((model, null), view.Unbound);
    }
}
