#pragma once

#include <cstdint>
#include <vector>

#include "protocol/messages.h"
#include "server/feature.h"

namespace Server {

constexpr unsigned kSpiritStone = 17, kGlory = 18, kStamina = 19;

/// The kinds of objects on the island. The values are those of the column `greenHillType` in the object table.
enum class IslandKind { Other, Ruin, Building, Miracle, Factory, Crop, Chest, Seat, Material, Islander, Chip };

/// The player's island and its rules. The map is created on first use.
class Island {
public:
    using Object = GameProto::Object_item;
    using Places = google::protobuf::RepeatedPtrField<GameProto::Coord_data>;
    using Rewards = google::protobuf::RepeatedPtrField<GameProto::Davidiv_reward_item>;

    explicit Island(Call& call);

    Call& call;
    GameProto::Davidiv_Game_data& data;
    GameProto::Davidiv_island_data& board;

    // --- objects; one that covers several cells is stored in its anchor cell only
    GameProto::Davidiv_grid_data* Cell(const GameProto::Coord& coord);
    /// Returns null if the cell holds no object with the id of `place`.
    Object* Find(const GameProto::Coord_data& place);
    void Remove(const GameProto::Coord_data& place);
    void Put(const GameProto::Coord& coord, const Object& object);
    /// Returns a new object. Its state is `OBJECT_STATE_NEED_REPAIR` if it must be built or repaired first.
    Object Make(unsigned id);
    /// Places a new object that was produced, bought, or taken out of a chest or ball. Unlike in `Make`, buildings are
    /// already finished.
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
    /// `whenMs` is the time of the player's action. The server may hear of it only after the next point of stamina.
    void Gain(unsigned currency, std::int64_t count, std::int64_t whenMs);
    /// Sets the experience, and raises the level if the experience is enough.
    void SetGlory(std::int64_t exp);
    void RecoverStamina(std::int64_t nowMs);
    void ChangeStamina(std::int64_t change, std::int64_t nowMs);
    void ExtendExtraFox(std::int64_t seconds, std::int64_t nowMs);
    /// Shortens waits that end later than possible, because they were begun while the computer's date was wrong.
    void ShortenWaits();
    void RestockShop(std::int64_t nowMs);  ///< does nothing while the current stock is still valid
    /// Unlocks the object's entry in the handbook, unless the object still has to be built.
    void Discover(const Object& object);
    /// True for a chip whose islander already lives on the island. Chips are objects that merge into an islander.
    bool IsSpareChip(unsigned id);
    static unsigned StoneFor(unsigned chip) { return 10900 + chip % 100; }

private:
    void Begin();
    unsigned StaminaCap();
};

}  // namespace Server
