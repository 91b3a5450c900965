#include <algorithm>

#include "protocol/messages.h"
#include "server/feature.h"

namespace Server {
namespace {

void ChangeEntry(Call& call, const GameProto::Update_sign_event& event) {
    GameProto::Sign_data& entry = EntryWithId(*call.player.Game().mutable_sign_data(), event.id());
    if (event.type() == GameProto::ACT_SIGN_TYPE_VIEW) entry.set_is_view(true);
    call.player.Army().set_handbook_bonus(event.handbook_bonus());
}

/// Adds a trophy ball with the reward of a handbook tier, as the client does.
void ClaimTier(Call& call, const GameProto::Sign_reward_event& event) {
    auto& received = *call.player.Bag().mutable_sign_received_list();
    if (std::ranges::count(received, event.id()) > 0) {
        call.refusal = GameProto::GAME_COMMON_STATUS_DATA_ERROR;
        return;
    }
    received.Add(event.id());
    const GameProto::Map_object_data ball = MakeBall(call.tables, ToItems(event.list()));
    if (!ball.include_objects().empty()) *call.player.Camp().add_floating() = ball;
}

/// Adds the objects on the open land of a new garden to the handbook. The client reports only those that appear later.
void DiscoverFirstLand(Call& call) {
    for (const GameProto::Grid_data& cell : call.player.Camp().grid()) {
        if (cell.seallock_id() != 0 || cell.dead_level() != 0) continue;
        const Row object = call.tables.Find("MapObjectDataTable", cell.entity().id());
        if (object.Number("chainScore") > 0) EntryWithId(*call.player.Game().mutable_sign_data(), object.Id());
    }
}

void Register(Registry& on) {
    on.NewPlayer(DiscoverFirstLand);
    on.Command(CmdProto::UpdateSign, ChangeEntry);
    on.Command(CmdProto::GameSerGetSignReward, ClaimTier);
}
const Feature feature("handbook", Register);

}  // namespace
}  // namespace Server
