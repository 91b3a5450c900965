/*
 * Answers the client's requests for the island's status and data, and links the island to the rest
 * of the server. Whether the island is closed is saved once for the whole world, the game itself
 * with each player. GameData brings times, stamina and shop up to date before it sends the save.
 * The currencies are pairs of a getter and a setter over that save.
 */
#include "server/features/island/island.h"
#include "server/features/island/island.pb.h"
#include "server/frame/save.pb.h"

// The island's status and data, its currencies, and its control commands.

using namespace GameProto;

namespace Server {
namespace {

Island_status_config StatusOf(World& world) {
    const auto& closure = world.Saved<ServerSave::IslandClosure>();
    Island_status_config config;
    config.set_id(Island_id_davidiv);
    config.set_prompt(closure.prompt());
    const auto whenClosed = closure.prompt().empty() ? Island_status_close : Island_status_close_with_prompt;
    config.set_status(closure.is_closed() ? whenClosed : Island_status_open);
    return config;
}

Get_island_status_config_response Status(Call& call) {
    Get_island_status_config_response reply;
    *reply.add_list() = StatusOf(call.world);
    return reply;
}

Get_davidiv_save_index_response SaveIndex(Call& call) {
    Get_davidiv_save_index_response reply;
    reply.set_save_index(call.player.Record().island_index());
    return reply;
}

Get_davidiv_game_data_response GameData(Call& call) {
    Island island(call);
    // Shorten the waits first, since the two steps after it count from those times.
    island.ShortenWaits();
    island.RecoverStamina(call.world.NowMs());
    island.RestockShop(call.world.NowMs());
    Get_davidiv_game_data_response reply;
    *reply.mutable_game_data() = island.data;
    return reply;
}

/// Removes the fox's notes, which belong to a guide that veterans have completed.
void TakeFoxNotesAway(Call& call) {
    constexpr unsigned kNote = 97402;
    Island island(call);
    for (auto& [key, cell] : *island.board.mutable_grid()) {
        if (cell.entity().id() == kNote) cell.clear_entity();
    }
}

void AddCurrencies(Registry& on) {
    on.Currency(
        kSpiritStone, [](Call& call) { return Island(call).data.player_data().stone(); },
        [](Call& call, std::int64_t stones) { Island(call).data.mutable_player_data()->set_stone(stones); });
    // The getter gives the glory within the present level, and SetGlory turns an excess into
    // levels. If the level needs 100, a gain of 30 on top of 80 passes 110 and leaves 10 in the
    // next level.
    on.Currency(
        kGlory, [](Call& call) { return Island(call).data.player_data().exp(); },
        [](Call& call, std::int64_t exp) { Island(call).SetGlory(exp); });
    // Recover first, or points grown since the last request would be missing from the amount.
    const auto stamina = [](Call& call) -> std::int64_t {
        Island island(call);
        island.RecoverStamina(call.world.NowMs());
        return island.data.player_data().ap_data().ap();
    };
    // The setter gets a new total, but ChangeStamina takes a difference: a total of 55 with 40
    // present becomes +15. The getter is captured by copy because the local variable ends with
    // this function.
    on.Currency(kStamina, stamina, [stamina](Call& call, std::int64_t points) {
        Island(call).ChangeStamina(points - stamina(call), call.world.NowMs());
    });
}

void AddControls(Registry& on) {
    on.Control("island-close [PROMPT]", "closes the island for everybody", [](Call& call, Words& words) {
        auto& closure = call.world.Saved<ServerSave::IslandClosure>();
        closure.set_is_closed(true);
        closure.set_prompt(words.Rest());
        // Push after both fields are set, because StatusOf reads them from the saved record.
        call.world.PushToAll(CmdProto::NotifyIslandClose, StatusOf(call.world));
    });
    // Clear drops the flag and the prompt together, so an old prompt can't turn up in a later
    // status.
    on.Control("island-reopen", "opens it again",
               [](Call& call, Words&) { call.world.Saved<ServerSave::IslandClosure>().Clear(); });
    on.Control("island-area AREA", "lifts the seal of an area of the island",
               [](Call& call, Words& words) { Island(call).OpenArea(words.Number()); });
    // Sets the level alone; glory and stamina stay as they are, unlike a rise through SetGlory.
    on.Control("island-glory LEVEL", "sets the glory level",
               [](Call& call, Words& words) { Island(call).data.mutable_player_data()->set_level(words.Number()); });
    on.Control("island-put ID X Y", "puts an object on the island; 0 clears the cell", [](Call& call, Words& words) {
        Coord_data place;
        place.set_id(words.Number());
        place.mutable_coord()->set_x(words.Number());
        place.mutable_coord()->set_y(words.Number());
        Island island(call);
        if (place.id() != 0) return island.PutOut(place);
        // Remove would need the id of the object in the cell, which the command doesn't give.
        if (auto* cell = island.Cell(place.coord())) cell->clear_entity();
    });
}

void RegisterEntrance(Registry& on) {
    on.Command(CmdProto::LoginCmdGetIslandStatusConfig, Status);
    on.Command(CmdProto::GetSaveIndex, SaveIndex);
    on.Command(CmdProto::GetGameData, GameData);
    on.Command(CmdProto::Enter, [](Call&) {});
    on.Command(CmdProto::Leave, [](Call&) {});
    on.Veteran(TakeFoxNotesAway);
    AddCurrencies(on);
    AddControls(on);
}
const Feature entrancePart("island", RegisterEntrance);

}  // namespace
}  // namespace Server
