#pragma once

#include <cstdint>
#include <vector>

#include "protocol/messages.h"
#include "server/feature.h"

namespace Server {

constexpr unsigned kSpiritStone = 17, kGlory = 18, kStamina = 19;

/// The values of an object's `greenHillType`.
enum class IslandKind { Other, Ruin, Building, Miracle, Factory, Crop, Chest, Seat, Material, Islander, Chip };

/// The caller's island, laid out when it is first asked for. The client reports what the player did, and leaves out
/// much that follows from it; the rules for that stand here.
class Island {
public:
    using Object = GameProto::Object_item;
    using Places = google::protobuf::RepeatedPtrField<GameProto::Coord_data>;
    using Rewards = google::protobuf::RepeatedPtrField<GameProto::Davidiv_reward_item>;

    explicit Island(Call& call);

    Call& call;
    GameProto::Davidiv_Game_data& data;
    GameProto::Davidiv_island_data& board;

    // --- objects; a large one stands on its anchor alone
    GameProto::Davidiv_grid_data* Cell(const GameProto::Coord& coord);
    Object* Find(const GameProto::Coord_data& place);  ///< null unless that very object stands there
    void Remove(const GameProto::Coord_data& place);
    void Put(const GameProto::Coord& coord, const Object& object);
    /// As merges and remains bring it: a building may have to be built first.
    Object Make(unsigned id);
    /// As stores, chests, balls and the shop give them: buildings are built.
    void PutOut(const GameProto::Coord_data& place);
    void PutOut(const Places& places);
    void ReplaceByRemains(const GameProto::Coord_data& place);
    void Cure(const GameProto::Coord& coord);
    void OpenArea(unsigned area);

    // --- rows
    IslandKind KindOf(unsigned id);
    std::vector<Row> StarsOf(unsigned id);
    Row PresentStar(const Object& object);

    // --- the player
    void Gain(const Rewards& rewards);
    void SetGlory(std::int64_t exp);  ///< what is too much for the level raises it, and stamina with it
    void RecoverStamina(std::int64_t nowMs);
    void ChangeStamina(std::int64_t change, std::int64_t nowMs);
    void ExtendExtraFox(std::int64_t seconds, std::int64_t nowMs);
    void RestockShop(std::int64_t nowMs);  ///< if its period is over
    /// Unlocks the handbook's entry, unless the object is still to be built.
    void Discover(const Object& object);
    /// A piece of an islander who lives here already.
    bool IsSpareChip(unsigned id);
    static unsigned StoneFor(unsigned chip) { return 10900 + chip % 100; }

private:
    void Begin();
    unsigned StaminaCap();
};

}  // namespace Server
