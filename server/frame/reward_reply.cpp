/*
 * Grants a reward and builds the reply from the same list: currencies become material entries, and
 * the ball made from the whole list is attached only if it holds objects.
 */
#include "server/frame/reward_reply.h"

#include "server/feature.h"

using namespace GameProto;

namespace Server {

Game_common_reward_response Granted(Call& call, const Items& reward) {
    Grant(call, reward);
    Game_common_reward_response reply;
    for (const auto& [id, count] : reward) {
        if (!IsCurrency(id)) continue;
        Update_material& amount = *reply.mutable_reward()->add_material();
        amount.set_data_type(static_cast<MATERIAL_TYPE>(id));
        amount.set_count(static_cast<int>(count));
    }
    const Map_object_data ball = MakeBall(call.tables, reward);
    if (ball.include_objects_size() > 0) *reply.mutable_reward()->mutable_floating() = ball;
    return reply;
}

}  // namespace Server
