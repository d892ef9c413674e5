using System.Linq.Expressions;
using System.Reflection;
using Game.Core;
using Game.Data;

namespace Tests.Game.Systems;

/// <summary>They listen to everything that the game tells, of every kind, and every third time they fail.</summary>
sealed class Hecklers
{
    static readonly Type[] all = typeof(Dispatcher).Assembly.GetTypes();

    readonly Random random = new(1);
    School? school;

    /// <summary>They have heard enough.</summary>
    public bool Sleep { get; set; }

    /// <summary>Each school has its own; they come once.</summary>
    public void Come()
    {
        if (school == School.Open) return;
        school = School.Open;
        foreach (var manager in all.Where(type => type is { IsAbstract: false, IsGenericType: false } && type.IsAssignableTo(typeof(IMgr))))
            foreach (var news in manager.GetEvents())
                news.AddEventHandler(Instance(manager), Heckler(news.EventHandlerType!));
        foreach (var field in all.SelectMany(type => type.GetFields(BindingFlags.Public | BindingFlags.Static)))
        {
            if (field.FieldType != typeof(News) && !field.FieldType.Name.StartsWith("News`")) continue;
            object news = field.GetValue(null)!;
            var about = news.GetType().GenericTypeArguments;
            var kind = about is [var one] ? typeof(Action<>).MakeGenericType(one) : typeof(Action);
            ((dynamic)Dispatcher.Instance).AddEventListener((dynamic)news, (dynamic)Heckler(kind));
        }
        foreach (var happening in Enum.GetValues<GameEventEnum>())
            GameEventMgr.Instance.Register(happening, (GameEventMgr.OnGameEvent)Heckler(typeof(GameEventMgr.OnGameEvent)));
    }

    static object? Instance(Type manager) =>
        manager.GetProperty("Instance", BindingFlags.Public | BindingFlags.Static | BindingFlags.FlattenHierarchy)!.GetValue(null);

    Delegate Heckler(Type kind) => Expression.Lambda(kind, Expression.Call(Expression.Constant(this), nameof(Heckle), null),
        kind.GetMethod("Invoke")!.GetParameters().Select(news => Expression.Parameter(news.ParameterType))).Compile();

    void Heckle()
    {
        if (!Sleep && random.Next(3) == 0) throw new InvalidOperationException("I didn't listen.");
    }
}
