#pragma once

class MapObject;
struct AttackIncrease;

/// A fight of two squads, with rules of its own: that of a raid, or a war against the alliance's boss or in the arena.
/// Each derives a class from this one, and creates one constant of it. Elsewhere, creatures fight by the board's rules.
class Battle {
public:
    /// Returns the battle that is being fought, or null.
    static const Battle* Current();
    /// Returns the war in which the creature takes part, or null. The creatures of a war stand above the board.
    static const Battle* WarOf(const MapObject& creature);
    /// True from the moment when the creatures of a war appear until it ends.
    static bool IsWarOn();

    virtual ~Battle() = default;
    Battle(const Battle&) = delete;
    Battle& operator=(const Battle&) = delete;

    virtual bool IsFighting() const = 0;
    /// Returns the bonuses for the creature's shots.
    virtual AttackIncrease IncreaseOf(const MapObject& attacker) const = 0;

    // --- wars
    virtual bool IsOn() const { return false; }
    virtual bool Has(const MapObject& /*creature*/) const { return false; }
    /// True if the score is the damage, so that a slow frame must not swallow shots.
    virtual bool CountsDamage() const { return false; }
    virtual void PutAway(MapObject& /*dead*/) const {}

protected:
    Battle();
};
