using Ostrevalde.Game.Map;

namespace Ostrevalde.Game.Tests.Town;

public sealed class TileMapTests : GameTest
{
    sealed class Map : BaseMap
    {
        public IntVector2 Wanted = new(100, 100);
        public List<string> Touches { get; } = [];
        public BufferGrid<BaseMapTile> Buffer => grid!;
        public int Objects => staticObjectList.Count;

        protected override BufferGrid<BaseMapTile> GetGrid() => new LimitedBufferGrid<BaseMapTile>();
        protected override IntVector2 GetMapSize() => Wanted;
        protected override BaseMapTile MakeTile() => new();
        protected override BaseMapObjectStatic MakeStaticObject() => new Thing();
        protected override void ActionTouchDown(IntVector2? tilePos) => Touches.Add("down " + tilePos?.ToShortString());
        protected override void ActionTouchUp(IntVector2? tilePos) => Touches.Add("up " + tilePos?.ToShortString());
        protected override void ActionDragged(IntVector2? tilePos) => ActionDraggedCamera();

        public void RevealAround(int x, int y, float reach)
        {
            loadedBounds = new(reach);
            zoomMultiplier = mapCamera.Zoom;
            Reveal(new(x, y));
        }
    }

    sealed class Thing : BaseMapObjectStatic
    {
        public override SKColor? GetTileStyleColor() => SKColors.Red;
    }

    readonly Map map;
    readonly List<string> centres = [];

    public TileMapTests()
    {
        map = World.Root.Place("Map").Add(new Map());
        map.OnOpen();
        Follow(BaseMap.MapCenterMovedEvent, cell => centres.Add(cell.ToShortString()));
        map.RefreshObjects();
        World.Step(0);
    }

    BaseMapObjectStatic Stand(int x, int y, int size, string id)
    {
        foreach (var _ in map.GetTilesDiamond(new(new(x, y), new(size * 2, size * 2)))) { }
        var thing = map.SpawnStaticObject(new(new(x, y), new(size, size)))!;
        thing.SetSize(size, size);
        thing.SetInstanceInfo(id, 0);
        return thing;
    }

    [Fact]
    public void Another_size_makes_a_new_map()
    {
        Stand(5, 5, 2, "a");
        var tile = map.GetTileSingle(new(5, 5));
        map.RefreshObjects();
        Assert.Same(tile, map.GetTileSingle(new(5, 5)));
        map.Wanted = new(50, 60);
        Assert.False(map.IsGenerated);
        map.RefreshObjects();
        Assert.Equal((0, true), (map.Objects, map.IsGenerated));
        Assert.NotSame(tile, map.GetTileSingle(new(5, 5)));
        Assert.Equal(["0,0", "0,0"], centres);
    }

    [Theory]
    [InlineData(8, 8, 143)]
    [InlineData(1, 1, 3)]
    [InlineData(3, 2, 12)]
    public void A_diamond_holds_the_cells_within_some_steps(int across, int along, int count)
    {
        var cells = map.GetTilesDiamond(new(new(50, 50), new(across, along))).Select(tile => (tile.x, tile.y)).ToArray();
        Assert.Equal(count, cells.Length);
        Assert.DoesNotContain((50 + across, 50), cells);
    }

    [Fact]
    public void Tiles_are_revealed_when_the_middle_or_the_zoom_changes()
    {
        map.RevealAround(50, 50, 4);
        Assert.True(map.Buffer.IsBuffered(50, 47));
        map.RevealAround(50, 50, 20);
        Assert.False(map.Buffer.IsBuffered(50, 40));
        map.RevealAround(51, 50, 20);
        Assert.True(map.Buffer.IsBuffered(50, 40));
        Assert.Equal(["0,0", "50,50", "51,50"], centres);
    }

    [Fact]
    public void An_object_vanishes_when_one_of_its_tiles_is_needed_elsewhere()
    {
        Stand(5, 5, 2, "a");
        var kept = Stand(20, 20, 1, "b");
        for (var i = 1000; i < 10000; i++)
        {
            map.GetTileSingle(new(i / 100, i % 100));
            map.GetTileSingle(new(20, 20));
        }
        Assert.Equal(1, map.Objects);
        Assert.Same(kept, map.GetTileSingle(new(20, 20))!.staticObject);
        Assert.Null(map.GetTileSingle(new(6, 6))!.staticObject);
    }

    [Fact]
    public void A_ghost_stands_in_nobodys_way_and_only_others_stand_in_its()
    {
        Stand(5, 5, 3, "a");
        Assert.Null(map.SpawnStaticObjectGhost(new(90, 90)));
        var ghost = map.SpawnStaticObjectGhost(new(5, 5))!;
        ghost.SetSize(2, 2);
        ghost.SetInstanceInfo("a", 0);
        map.MoveObjectTo(ghost, new(7, 7));
        Assert.True(ghost.IsPlacementValid());
        ghost.SetInstanceInfo("b", 0);
        Assert.False(ghost.IsPlacementValid());
        map.MoveObjectTo(ghost, new(8, 8));
        Assert.True(ghost.IsPlacementValid());
        Assert.Equal(1, map.Objects);
    }

    [Fact]
    public void Only_the_first_finger_drives_the_map()
    {
        foreach (var finger in new[] { 7, 9 }) World.Input.Add(new FingerMoved(finger, new(640 + finger, 360), true));
        World.Step(0.1);
        foreach (var finger in new[] { 9, 7 }) World.Input.Add(new FingerMoved(finger, new(640, 360), false));
        World.Step(0.1);
        Assert.Equal(2, map.Touches.Count);
    }

    [Theory]
    [InlineData(1 / 30f, 0.1f)]
    [InlineData(0.5f, 0.5f)]
    public void A_glide_brings_a_cell_under_a_point_and_ends_there(float frame, float firstShare)
    {
        map.MoveCameraTo(new IntVector2(50, 50));
        var start = map.mapCamera.Transform.Position;
        map.InitSmoothCameraMove(new IntVector2(53, 50), new Vector2(0.5f));
        var way = Vector3.Distance(default, map.GetLocalPosition(3, 0));
        World.Step(frame);
        Assert.Equal(way * firstShare, Vector3.Distance(start, map.mapCamera.Transform.Position), 0.1f);
        StepUntil("the cell is in the middle", () => map.GetCenterGridCoords() == new IntVector2(53, 50));
        map.ActionTouchDown(new SKPoint(640, 360));
        var rest = map.mapCamera.Transform.Position;
        World.Step(0.1);
        Assert.Equal(rest, map.mapCamera.Transform.Position);
    }

    [Fact]
    public void A_glide_arrives_however_slow_the_frames_are()
    {
        map.MoveCameraTo(new IntVector2(5, 5));
        map.InitSmoothCameraMove(new IntVector2(95, 95), new Vector2(0.5f));
        for (var frame = 0; frame < 40; frame++) World.Step(0.9);
        Assert.Equal(new IntVector2(95, 95), map.GetCenterGridCoords());
    }

    [Theory]
    [InlineData("7", "012x2")]
    [InlineData("-4", "0x0")]
    [InlineData("0 2", "012x2")]
    [InlineData("2 1", "01x1")]
    [InlineData("1 1 0", "0x0")]
    public void A_model_shows_its_levels_up_to_one_and_what_belongs_to_that_alone(string levels, string shown)
    {
        var thing = World.Root.Place("Model");
        UpgradeableModelLevel Level(int level) => new([Part($"{level}")], [Part($"x{level}")]);
        SceneObject Part(string name)
        {
            var part = thing.Place(name);
            part.IsActive = false;
            return part;
        }
        var model = thing.Add(new UpgradeableModel(Level(0), Level(1), Level(2)));
        foreach (var level in levels.Split(' ')) model.SetUpgradeLevel(int.Parse(level));
        Assert.Equal(shown, string.Concat(thing.Children.ToArray().Where(part => part.IsActive)
            .Select(part => part.Name).Order(StringComparer.Ordinal)));
    }

    sealed class Screen : BaseMapWindow
    {
        public List<string> Said { get; } = [];
        protected override Component Build(Layout ui) => ui.Space();
        protected override void TileSelected() => Said.Add("selected");
        protected override void TileDeselected() => Said.Add("deselected");
        protected override void OutOfBoundsTilePressed() => Said.Add("outside");
        protected override void MapChanged() => Said.Add("changed");
    }

    [Fact]
    public void Selecting_calls_the_screen_in_a_fixed_order()
    {
        Stand(5, 5, 1, "a");
        var (screen, taken, free) = (new Screen(), map.GetTileSingle(new(5, 5)), map.GetTileSingle(new(9, 9)));
        foreach (var (tile, said) in new[]
        {
            (taken, "changed selected"), (taken, "changed selected"), (free, "deselected changed selected"),
            (free, "deselected changed selected"), (null, "deselected outside changed"),
        })
        {
            screen.SelectTile(tile);
            Assert.Equal(said, string.Join(' ', screen.Said));
            screen.Said.Clear();
        }
    }
}
