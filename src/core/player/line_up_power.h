#pragma once

#include <span>

struct PlunderLineUpData;

namespace GameProto {
class Alliance_black_tech;
class Monster_data;
}  // namespace GameProto

namespace google::protobuf {
template <class T>
class RepeatedPtrField;
}

/// The bonus that an alliance's technologies give to the creatures of its members.
struct TechnologyAddon {
    int attack = 0, hp = 0;
};

/// Combat power of creatures that fight together.
class LineUpPower {
public:
    /// Returns the combat power of the player's line-up, in which empty slots are null.
    static int GetOwnerLineupCombat(std::span<const PlunderLineUpData* const> lineUp);
    static int GetOtherLineupCombat(const google::protobuf::RepeatedPtrField<GameProto::Monster_data>& monsters,
                                    const GameProto::Alliance_black_tech* technology);
    static TechnologyAddon GetTechnologyAddon(const GameProto::Alliance_black_tech* technology);
};
