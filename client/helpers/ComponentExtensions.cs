namespace Ostrevalde.Client;

public static class ComponentExtensions
{
    /// <summary>Plans a delayed call anew; those still waiting are dropped.</summary>
    public static void Reinvoke(this Component component, Action method, float time)
    {
        component.CancelInvoke(method);
        component.Invoke(method, time);
    }

    public static void ReinvokeRepeating(this Component component, Action method, float time, float repeatRate)
    {
        component.CancelInvoke(method);
        component.InvokeRepeating(method, time, repeatRate);
    }
}
