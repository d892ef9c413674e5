using Engine;

namespace Kembrel;

/// <summary>Draws its model anew when that has changed and somebody asks for it.</summary>
public abstract class View<TModel> : Component where TModel : ViewModel
{
    public TModel? Model { get; set; }

    protected abstract void OnUpdateView();
    protected abstract void OnUnbind(TModel? oldModel);

    public void Bind(TModel model)
    {
        Model = model;
        model.SetDirty();
    }

    public void UnBind()
    {
        var old = Model;
        Model = null;
        OnUnbind(old);
    }

    public void UpdateView()
    {
        if (Model == null) throw new InvalidOperationException($"{GetType().Name} has no model to show.");
        if (!Model.dirty) return;
        OnUpdateView();
        Model?.MarkRendered();                        // unless drawing it has unbound it
    }
}
