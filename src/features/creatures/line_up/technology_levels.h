#pragma once

#include "config/row.h"

struct AllianceScienceData;

namespace GameProto {
enum Black_tech_type : int;
}

/// The two technologies with which an alliance strengthens its members' creatures, and their levels in the player's own
/// alliance. A technology's `type` is a `Black_tech_type`: 1 attack, 2 hit points. A base class of `LeagueModel`.
class TechnologyLevels {
public:
    static int HPLevel() { return hpLevel; }
    static int AttackLevel() { return attackLevel; }
    static int GetOwnerTechnologyAddon(GameProto::Black_tech_type type);
    /// Returns the bonus that a technology gives at this level; 0 if the table lacks the level.
    static int GetTechnologyAddOn(int type, int level);
    static RowPtr<AllianceScienceData> GetTechnologyTableData(int type, int level);

protected:
    static constinit inline int hpLevel = 0, attackLevel = 0;
};
