namespace Ostrevalde.Client;

/// <summary>A part of the main screen that hides while any window asks for it.</summary>
/// <param name="chainBlock">Hidden together with this one.</param>
/// <param name="chainBlockReverse">Shown exactly while this one is hidden.</param>
public class HideableElement(IReadOnlyList<HideableElement.Type> blockTypes, HideableElement.Type chainBlock = default,
    HideableElement.Type chainBlockReverse = default) : Component
{
    public enum Type
    {
        None, Player, Resources, Rewards, Hub, Chat, CriticalRewards,
        Operation0 = 1000, Operation1, Operation2, Operation3, Operation4, Operation5,
        OperationResearch = 1010, OperationTrain, OperationConstruct, OperationBuilding, OperationHeal, OperationRepair,
    }

    int activeBlocks;

    static WindowController Windows => WindowController.Instance;

    public IReadOnlyList<Type> GetBlockTypes() => blockTypes;

    public virtual void InitializeBlock() => Windows.Block(chainBlockReverse);

    public virtual void Block(Type targetBlock)
    {
        if (activeBlocks++ == 0) IsActive = false;
        Windows.Block(chainBlock);
        Windows.Unblock(chainBlockReverse);
    }

    public virtual void Unblock(Type targetBlock)
    {
        if (activeBlocks-- == 1) IsActive = true;
        Windows.Unblock(chainBlock);
        Windows.Block(chainBlockReverse);
    }
}
