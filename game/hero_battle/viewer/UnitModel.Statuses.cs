namespace Ostrevalde.Game.HeroBattle.Vis;

// What sits on a hero, and what is left of him.
partial class UnitModel
{
    public void ChangeStatusEffect(StatusLook look, bool isOn)
    {
        if (isOn == statuses.ContainsKey(look)) return;
        plate.Show(look, isOn);
        if (isOn) statuses[look] = Surround(look);
        else if (statuses.Remove(look, out var shape)) shape.Destroy();
        if (look == StatusLook.All["Stun"]) SetAnimState(isOn ? AnimState.Stunned : AnimState.Idle);
        if (look == StatusLook.All["Freeze"]) Freeze(isOn);
    }

    /// <summary>He breaks apart, and a stone marks the place.</summary>
    public void Explode()
    {
        foreach (var piece in Debris.Of(hero))
            Others.Place("Piece").Add(new Debris(piece, modelRoot.Transform, World.Random));
        Bury();
    }

    /// <summary>Only the stone is there.</summary>
    public void Bury()
    {
        StopTasks();
        foreach (var child in Object.Children) child.IsActive = false;
        Object.Get<Billboard>()!.IsEnabled = false;
        Object.Place("Tombstone").Add(new Solid(Debris.Tombstone) { Moves = true, CastsShadow = false });
    }

    SceneObject Surround(StatusLook look)
    {
        var shape = Object.Place(look.Name);
        shape.Add(new Solid(look.MeshFor(Height)) { Moves = true, CastsShadow = false });
        if (look.TurnsPerSecond > 0) shape.Add(new Rotator(new(0, 360 * look.TurnsPerSecond, 0)));
        if (look == StatusLook.All["Burn"]) shape.Add(new FireWaver(shape.Transform));
        return shape;
    }

    // A frozen one stays as he is, in blue, until he does something else.
    void Freeze(bool isOn)
    {
        if (isOn) animator.Speed = 0;
        body.Tint = lastingTint = isOn ? Palette.Rgb(0xA8DCFF).WithAlpha(150) : default;
    }
}
