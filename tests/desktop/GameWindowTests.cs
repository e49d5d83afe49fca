using Ostrevalde.Engine;
using SDL;
using static SDL.SDL3;

namespace Ostrevalde.Desktop.Tests;

/// <summary>Real events of the window system, through a window that nobody sees.</summary>
[Collection("One window at a time")]
public sealed unsafe class GameWindowTests : IDisposable
{
    readonly GameWindow window = new("Tests", 1920, 1440, isOffscreen: true);
    readonly World world = new();
    readonly List<string> said = [];

    public GameWindowTests() => world.Input.Add(new WindowResized(1920, 1440));

    public void Dispose() => window.Dispose();

    static void Push(SDL_Event e) => SDL_PushEvent(&e);

    void Step()
    {
        window.ReadEvents(world.Input);
        world.Step(0.1);
    }

    [Fact]
    public void A_click_reaches_the_button_below_it_at_any_scale()
    {
        var button = world.Stage.Object.Place("Button");
        button.Rect.OwnWidth = 100;
        button.Rect.OwnHeight = 50;
        button.Rect.Pin = new(0, 0, 0, 0, 200, 300);
        button.Add(new Button(() => said.Add("pressed")));
        Step();
        foreach (var type in new[] { SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP })
            Push(new() { button = new() { type = type, button = 1, x = 500, y = 650 } });
        Step();
        Assert.Equal(["pressed"], said);
    }

    [Theory]
    [InlineData(1600, 900, 900, 0)]
    [InlineData(800, 600, 600, 0)]
    [InlineData(960, 1080, 720, 360)]
    [InlineData(1, 500, 1, 499)]
    public void A_narrow_window_shows_the_whole_picture(int width, int height, int pictureHeight, int darkRows)
    {
        SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), width, height);
        Assert.Equal((width, pictureHeight, darkRows), (window.PixelSize.Width, window.PixelSize.Height, window.DarkRows));
    }

    [Fact]
    public void The_game_hears_what_happens_to_its_window()
    {
        world.Stage.Follow(world.Input.BackPressed, () => said.Add("back"));
        world.Stage.Follow(world.Input.FocusChanged, hasFocus => said.Add($"focus {hasFocus}"));
        world.Stage.Follow(world.Input.PauseChanged, isPaused => said.Add($"pause {isPaused}"));
        world.Stage.Follow(world.Input.QuitRequested, () => said.Add("quit"));
        Step();
        said.Clear();
        Push(new() { key = new() { type = SDL_EventType.SDL_EVENT_KEY_DOWN, key = SDL_Keycode.SDLK_ESCAPE } });
        Push(new() { window = new() { type = SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST } });
        Push(new() { window = new() { type = SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED } });
        Push(new() { window = new() { type = SDL_EventType.SDL_EVENT_WINDOW_RESTORED } });
        Push(new() { type = (uint)SDL_EventType.SDL_EVENT_QUIT });
        Step();
        Assert.Equal(["back", "focus False", "pause True", "pause False", "quit"], said);
    }
}
