#pragma once

#include "map/battle/battle_enums.h"

enum class MonsterType : int;

/// Tells which creature roles beat which others. A base class of `HandbookModel`.
class Restraint {
public:
    static RestraintRelationship GetRestraintRelationship(int attackerId, int targetId);
    /// Returns the role that beats this one.
    static int GetRestraintType(MonsterType type);
};
