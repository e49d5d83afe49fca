namespace Ostrevalde.Game.Town;

public static class BuildingPictures
{
    extension(ResourceHandler pictures)
    {
        /// <summary>A building as the player's people build it.</summary>
        public Sprite? GetOwnBuildingSprite(string buildingId) =>
            pictures.GetBuildingSprite(buildingId, UserManager.Instance.GetCachedUserInfo()?.race);
    }
}
