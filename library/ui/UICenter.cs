using Engine;

namespace Kembrel;

/// <summary>Knows the controllers of the interface, one of each type, from their first start until they are removed.</summary>
public static class UICenter
{
    sealed class Known : Dictionary<Type, UIControllerBase>;

    public static Dictionary<Type, UIControllerBase> UIControllers => App.Single<Known>();

    public static void Reg(UIControllerBase controller)
    {
        if (!UIControllers.TryAdd(controller.GetType(), controller) && UIControllers[controller.GetType()] != controller)
            throw new InvalidOperationException(
                $"UICenter.Reg failed: there are an another controller of type {controller.GetType()} are already registered.");
    }

    public static void DeReg(UIControllerBase controller)
    {
        if (UIControllers[controller.GetType()] != controller)
            throw new InvalidOperationException(
                $"UICenter.DeReg failed: controller of type {controller.GetType()} are not equal to given controller.");
        UIControllers.Remove(controller.GetType());
    }

    public static T? Get<T>() where T : UIControllerBase => UIControllers[typeof(T)] as T;

    public abstract class UIControllerBase : BetterBehavior
    {
        protected override void OnInit()
        {
            base.OnInit();
            Reg(this);
        }

        protected override void OnRemove() => DeReg(this);
    }

    public abstract class UIControllerBase<TSelf> : UIControllerBase where TSelf : UIControllerBase<TSelf>
    {
        public static TSelf? Inst => Get<TSelf>();
    }
}
