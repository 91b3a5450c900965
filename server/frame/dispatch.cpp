/*
 * Routes each client command to the functions that features have registered for it. Things that
 * have become due are handled first, then the handler runs, then the additions, which edit its
 * reply in place. Handler and additions share one `Call`, so a refusal set by the handler keeps
 * the additions from running. The remaining functions run the registered hooks for logins, new
 * games and purchases.
 */
#include "server/frame/dispatch.h"

#include "protocol/messages.h"
#include "protocol/reply_rules.h"
#include "server/frame/goods.h"
#include "server/frame/save.pb.h"

namespace Server {

namespace {
void Run(const std::vector<Registry::Hook>& hooks, World& world, Player& player) {
    Call call{world, player};
    for (const auto& hook : hooks) hook(call);
}
}  // namespace

std::string Dispatch(World& world, Player& player, int cmd, const std::string& body) {
    CatchUp(world, player);
    const Registry& features = world.Features();
    const auto handler = features.handlers.find(cmd);
    const auto additions = features.additions.find(cmd);
    Call call{world, player};
    // The row is looked up by the command's number plus one. While `question` is set, `SetAmount`
    // in goods.cpp logs an error for whatever is paid or granted.
    if (const ReplyRow* row = FindReplyRow(cmd + 1); row && row->Asks(0)) call.question = cmd;
    std::string reply = Registry::PlainReply(0);
    if (handler != features.handlers.end()) {
        reply = handler->second(call, body);
    } else if (additions == features.additions.end()) {
        LogWarning(Format("the server has no handler for command {0}", cmd));
        world.unknownCommands.push_back(cmd);
    }
    // A command may have additions but no handler. They then extend the plain reply with status 0.
    if (additions != features.additions.end() && call.refusal == 0) {
        for (const auto& add : additions->second) add(call, body, reply);
    }
    // This comes last because the handler and the additions may have built or removed storage
    // buildings.
    FollowStores(call);
    return reply;
}

void CatchUp(World& world, Player& player) {
    // The day of the player's last command is saved with the data about raids.
    const auto today = static_cast<std::uint64_t>(StartOfDay(world.Now()));
    // `View` does not mark the player as changed. A different day counts even if it is earlier, as
    // after the clock was set back.
    if (player.View().plunder_data().refresh_time() != today) {
        player.Home().mutable_plunder_data()->set_refresh_time(today);
        Run(world.Features().newDay, world, player);
    }
    Run(world.Features().catchUp, world, player);
}

void Greet(World& world, Player& player, GameProto::Login_response& answer) {
    Call call{world, player};
    for (const auto& add : world.Features().greetings) add(call, answer);
}

void StartNewGame(World& world, Player& player, bool isVeteran) {
    Run(world.Features().newPlayer, world, player);
    if (isVeteran) Run(world.Features().veteran, world, player);
}

bool Deliver(Call& call, Purchase purchase) {
    const auto& deliveries = call.world.Features().deliveries;
    const auto found = deliveries.find(purchase.type);
    if (found == deliveries.end()) return false;
    const auto balls = static_cast<unsigned>(call.player.Camp().floating_size());
    for (const auto& book : found->second) book(call, purchase);
    // New balls are expected at the end of the list: if it grew from 3 to 5, the indexes 3 and 4
    // are recorded.
    for (unsigned i = balls; std::cmp_less(i, call.player.Camp().floating_size()); ++i)
        call.player.Record().add_pushed_balls(i);
    GameProto::Server_send_purchase_reward notice;
    notice.set_status(GameProto::GAME_COMMON_STATUS_SUCCESS);
    notice.set_recharge_type(static_cast<RechargeProto::Recharge_type>(purchase.noticeType));
    notice.set_product_id(purchase.value);
    notice.set_ticket_id(purchase.ticketId);
    call.Push(CmdProto::PurchaseNotify, notice);
    return true;
}

}  // namespace Server
