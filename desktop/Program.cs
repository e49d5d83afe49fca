using Ostrevalde.Desktop;
using Ostrevalde.Game.Devtools;

var arguments = new Arguments(args);
Log.Written += line => (line.Level == LogLevel.Info ? Console.Out : Console.Error).WriteLine(line.Stack.Length > 0 ? $"{line.Text}\n{line.Stack}" : line.Text);
try
{
    return Run();
}
catch (ComplaintException complaint)
{
    Console.Error.WriteLine(complaint.Message);
    return 1;
}

int Run()
{
    if (arguments.AsksForHelp || arguments.ListsScenes)
    {
        Console.WriteLine(arguments.AsksForHelp ? Arguments.Help : string.Join('\n', Scenes.Names));
        return 0;
    }
    if (arguments.Scene is { } name && !Scenes.Names.Contains(name)) throw new ComplaintException($"There is no scene '{name}'. --scene without a name lists them.");

    var (size, scale) = (arguments.Size, arguments.Scale);
    using var window = new GameWindow("Ostrevalde", (int)(size.Width * scale), (int)(size.Height * scale), arguments.IsOffscreen);
    using var screen = new Screen(window);
    var world = new World(new DesktopHost { Arguments = args });
    world.Input.Add(new WindowResized(window.PixelSize.Width, window.PixelSize.Height));
    if (arguments.Scene is not null) Scenes.Open(arguments.Scene);

    if (arguments.Picture is { } file) TakePicture(world, screen, file);
    else new FrameLoop(world, window, screen).Run();
    return 0;
}

// Long enough for a window to have opened, in frames of equal length: the same picture each time.
static void TakePicture(World world, Screen screen, string file)
{
    for (var frame = 0; frame < 60; frame++) world.Step(1 / 60.0);
    screen.Draw(world);
    screen.Save(file);
}
