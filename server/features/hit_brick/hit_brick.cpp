/*
 * Serves the brick breaker over two web pages, one that describes the game and one that takes
 * results. ForPlayer wraps both: it parses the body, finds the player by token and serializes the
 * reply. Progress is one number per period, the highest level cleared, which Offer reports and
 * Book raises one level at a time.
 */
#include "server/feature.h"
#include "server/features/hit_brick/hit_brick.pb.h"

// The web service of the brick breaker.

namespace Server {
namespace {
constexpr unsigned kGameId = 9990, kLeastLevel = 15, kLevels = 10;

// Level 4 gives 20 diamonds and 2 of kEgg, level 5 gives 25 diamonds and 5 of kCrystal. Offer
// shows these rewards and Book grants them, so both must keep using this function.
Items RewardOf(unsigned level) {
    constexpr unsigned kCrystal = 10102, kEgg = 55001;
    return {{kDiamond, 5 * level}, level % 2 == 0 ? Item{kEgg, level / 2} : Item{kCrystal, level}};
}

ServerSave::HitBrick& Progress(Call& call, const Period& period) {
    return SavedForRound<ServerSave::HitBrick>(call, period.round);
}

void Offer(Call& call, GameProto::Get_ad_games_data_response& reply) {
    const Period period = PeriodOf(call.world, "hit_brick");
    // With no period open the reply lists no game and no record.
    if (!period.isOpen) return;
    GameProto::Ad_games_config& game = *reply.add_game_list();
    game.set_id(kGameId);
    game.set_type(GameProto::AD_GAMES_TYPE_BLOCK);
    game.set_title(call.tables.Say("弹弹花园"));
    game.set_describe(
        call.tables.Say("按住瞄准，松手发射，再上下拖动挡板接住小球。打碎所有彩砖就能过关，每关都有奖励！"));
    game.set_start_time(period.start);
    game.set_end_time(period.end);
    game.set_min_level(kLeastLevel);
    game.set_min_version("1.0.0");
    // The trailing underscore comes from protobuf, because switch is a C++ keyword.
    game.set_switch_(true);
    for (unsigned level = 1; level <= kLevels; ++level)
        *game.add_rewards()->mutable_list() = ToMessages(RewardOf(level));

    auto& record = (*reply.mutable_record())[kGameId];
    record.set_reward_index(Progress(call, period).cleared());
    record.set_total_score(record.reward_index());
    record.set_end_time(period.end);
}

GameProto::AD_GAMES_STATUS Book(Call& call, const GameProto::Report_ad_games_event& event) {
    const Period period = PeriodOf(call.world, "hit_brick", kSlowLine);
    if (!period.isOpen) return GameProto::AD_GAMES_STATUS_REQUEST_ERROR;
    auto& progress = Progress(call, period);
    const unsigned level = event.total_score();
    if (event.id() != kGameId) return GameProto::AD_GAMES_STATUS_NOT_FOUND;
    // Levels must be cleared in order. After 3 cleared levels, 4 is accepted and 5 is refused;
    // after all 10, 11 is refused.
    if (level > std::min(progress.cleared() + 1, kLevels)) return GameProto::AD_GAMES_STATUS_FAILED;
    // Grant the reward only once: the client repeats the report if the first answer was lost.
    if (level > progress.cleared()) {
        progress.set_cleared(level);
        Grant(call, RewardOf(level));
    }
    return GameProto::AD_GAMES_STATUS_SUCCESS;
}

/// Makes a page whose request and reply are protobuf messages. The request's token names the player.
template <class Event, class Reply>
Registry::PageSource ForPlayer(void (*answer)(Call&, const Event&, Reply&)) {
    // The lambda copies the function pointer, so the page can outlive this call. A failure sets a
    // status and still sends a normal reply message.
    return [answer](World& world, const WebRequest& request) {
        Event event;
        Reply reply;
        if (!event.ParseFromString(request.body)) {
            reply.set_status(GameProto::AD_GAMES_STATUS_PROTO_PARSE_ERROR);
        } else if (Player* player = world.FindByToken(event.token())) {
            Call call{world, *player};
            answer(call, event, reply);
        } else {
            reply.set_status(GameProto::AD_GAMES_STATUS_TOKEN_ERROR);
        }
        return reply.SerializeAsString();
    };
}

void Data(Call& call, const GameProto::Get_ad_games_data_event&, GameProto::Get_ad_games_data_response& reply) {
    Offer(call, reply);
}

void Report(Call& call, const GameProto::Report_ad_games_event& event, GameProto::Report_ad_games_response& reply) {
    reply.set_status(Book(call, event));
}

void Register(Registry& on) {
    on.Page("adgames/data/", ForPlayer(Data));
    on.Page("adgames/report/", ForPlayer(Report));
}
const Feature feature("hit_brick", Register);

}  // namespace
}  // namespace Server
