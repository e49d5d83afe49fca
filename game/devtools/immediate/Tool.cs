namespace Ostrevalde.Game.Devtools;

public static class Tools
{
    extension(Layout ui)
    {
        /// <summary>A part that a method fills anew in each frame, for developers' tools.</summary>
        public ImmediateGui Tool(Action<IGui> draw) => Layout.New("Tool").Add(new ImmediateGui(draw));
    }
}
