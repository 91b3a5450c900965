#pragma once

enum class MonsterType : int;

/// Tells whether the type of the attacker is strong (`Restraint`) or weak (`Berestraint`) against that of the victim.
enum class RestraintRelationship : int { None, Restraint, Berestraint };

/// Tells which creature roles beat which others. A base class of `HandbookModel`.
class Restraint {
public:
    static RestraintRelationship GetRestraintRelationship(int attackerId, int targetId);
    /// Returns the role that beats this one.
    static int GetRestraintType(MonsterType type);
};
