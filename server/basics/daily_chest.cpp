/*
 * Replaces the daily chest by the next one and puts the object that came with the report on the
 * home map. The client's event supplies the next chest's id, row and finish time; nothing is drawn
 * here.
 */
#include "protocol/messages.h"
#include "server/feature.h"

namespace Server {
namespace {

void TakeDailyChest(Call& call, const GameProto::Get_daily_box_event& event) {
    auto& chest = *call.player.Game().mutable_treasure_data()->mutable_daily_box();
    chest.set_box_id(event.next_box_id());
    chest.set_config_index(event.next_config_index());
    chest.set_status(GameProto::TREASURE_BOX_STATUS_WAIT);
    chest.set_finish_time(event.finish_time());
    Board(call.player.Camp()).Put(event.object());
}

void RegisterDailyChest(Registry& on) {
    on.Command(CmdProto::GetDailyBox, TakeDailyChest);
}
const Feature dailyChestPart(Feature::kBasics, RegisterDailyChest);

}  // namespace
}  // namespace Server
