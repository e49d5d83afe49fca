namespace Ostrevalde.Game.HeroBattle;

/// <summary>What a skill can be given to do. It does all of it in this order, each kind once.</summary>
public static class Deliverers
{
    extension(Skill skill)
    {
        public void DealsHeal(double magnitude) => skill.Deliver("DealsHeal", 61, () => new Heal(skill, magnitude));

        public void DealsRegen(int repeats, double magnitude) =>
            skill.Deliver("DealsRegen", 62, () => new Regen(skill, repeats, magnitude));

        public void DealsShield(int duration, double magnitude) =>
            skill.Deliver("DealsShield", 63, () => new Shield(skill, duration, magnitude));

        public void DealsDamage() => skill.Deliver("DealsDamage", 64, skill.GetDamageEffect);

        public void DealsBleed(int duration, double magnitude) =>
            skill.Deliver("DealsBleed", 71, () => new Bleed(skill, duration, magnitude));

        public void DealsBurn(int duration, double magnitude) =>
            skill.Deliver("DealsBurn", 72, () => new Burn(skill, duration, magnitude));

        public void DealsFreeze(int duration) => skill.Deliver("DealsFreeze", 73, () => new Freeze(skill, duration));

        public void DealsStun(int duration) => skill.Deliver("DealsStun", 74, () => new Stun(skill, duration));

        public void Buffs(BuffKind kind, int duration, double magnitude) =>
            skill.Deliver(kind.DelivererName, kind.priority + 50, () => new Buff(skill, kind, duration, magnitude));

        void Deliver(string id, int priority, Func<Effect> create) =>
            skill.effectRules.Add(new(id, priority, effects => [.. effects, create()]));
    }
}
