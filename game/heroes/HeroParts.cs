namespace Ostrevalde.Game.Heroes;

public static class HeroParts
{
    extension(Layout ui)
    {
        public HeroFace Hero() => ui.Make(new HeroFace());
    }
}
