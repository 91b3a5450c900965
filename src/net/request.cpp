#include "net/request.h"

#include <google/protobuf/descriptor.h>

#include <algorithm>
#include <boost/core/demangle.hpp>

#include "account/login/reload_after_reconnect.h"
#include "core/log/debug.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"

using namespace CmdProto;
using google::protobuf::Message;

namespace {

/// Requests by which the server books a price, a reward or a move. If one is lost, nobody knows whether it has, so the
/// game is loaded anew.
constexpr int kBookings[] = {
    // home
    ActAp, BuySpecialShopItem, UpdateSpecialItem, ChangeWeatherByProp, EnterLevel, EvolveMonster, MergeSkin,
    PlayRouletteLottery, MessageCmdReceivedMail, MessageCmdReceivedAll,
    // activities
    ActivityCmdActSigInData, ActivityCmdGetNoviceReward, ActivityCmdGetActivityReward, ActivityCmdDealMarket,
    ActivityCmdDealRoulette, ActivityCmdBuyLimitedTimePackage, ActivityCmdActDiamondExchange,
    ActivityCmdActBasicDataExchange, ActivityCmdActEvolveMonster, FestivalFinishActivityTask,
    FestivalGetTaskActivityDailyReward, FestivalGetTaskActivityReward, CheckInSignInActivity, MakeUpSignInActivity,
    SignInFireworksActivity, FiringFireworksActivity, BuyTicketFireworksActivity, MakeUpSignInFireworksActivity,
    CumulateCostRewardFireworksActivity, GetRewardChainGiftActivity,
    // festivals
    FestivalBuyTicket, FestivalIncreaseLevel, FestivalBuyShopItem, FestivalBuySpecialOffer, FestivalGetReward,
    FestivalGetDailyTicket, FestivalUpdateScore, FestivalPlayLottery, FestivalGetExchangeReward, FestivalGetMergeReward,
    FestivalHappinessRefreshPrizePool, FestivalHappinessSelectReward, FestivalHappinessLottery,
    FestivalHappinessBuyShopItem,
    // raids and leagues
    PlunderCmdReportPlunderResult, ActivityCmdReceivePlunderStageReward, AllianceCmdJoin, AllianceCmdCreate,
    AllianceCmdQuit, AllianceCmdDonate,
    // the anniversary map
    AnniversaryCmdSkipRestTime, AnniversaryCmdExpandOutpost, AnniversaryCmdReplaceMonster, AnniversaryCmdUnlockPayBox,
    AnniversaryCmdMonsterRestoreAp,
    // the island, if gems are paid; else they are reports
    FinishBuildFactory, SkipMiracleWaitTime, FinishRepairBuilding, Harvest, FinishRepairRuins, FinishOrder,
    RefreshOrder};

/// The same for commands that mostly ask: only messages of this `type` book something.
constexpr struct {
    int cmd, type;
} kBookingTypes[] = {
    {ActivityCmdEasterEgg, GameProto::EASTER_EGG_ACT_TYPE_GET_REWARD},
    {AllianceCmdActLevelBoss, GameProto::ACT_BOSS_LEVEL_TYPE_ATTACK_RESULT},
    {AllianceCmdActTask, GameProto::ACT_TASK_TYPE_FINISH},
    {AllianceCmdActTask, GameProto::ACT_TASK_TYPE_RECEIVE_ALLIANCE_STAGE_REWARDS},
};

int TypeOf(const Message& message) {
    return message.GetReflection()->GetEnumValue(message, message.GetDescriptor()->FindFieldByName("type"));
}

bool IsBooking(int cmd, const Message* message) {
    if (std::ranges::count(kBookings, cmd) > 0) return true;
    if (!message) return false;
    return std::ranges::any_of(kBookingTypes,
                               [&](const auto& row) { return row.cmd == cmd && row.type == TypeOf(*message); });
}

bool IsOfType(const Reply& reply, const std::type_info* expected) {
    if (!expected) return true;
    const Message* message = reply.Message();
    if (!message) return false;
    if (typeid(*message) == *expected) return true;
    Debug::LogErrorFormat("the server sent {0} instead of {1}", message->GetTypeName(),
                          boost::core::demangle(expected->name()));
    return false;
}

}  // namespace

bool RequestGuard::IsWaiting() const {
    const auto flag = waiting.lock();
    return flag && *flag;
}

bool RequestGuard::Start(int cmd, const Message* message, const std::type_info* replyType, Callback handler) {
    if (IsWaiting()) return false;
    const auto flag = std::make_shared<bool>(true);
    waiting = flag;
    const Callback finish = [flag, replyType, isBooking = IsBooking(cmd, message), handler = std::move(handler)](
                                int msgID, const Reply& reply, bool isSucceed) {
        *flag = false;
        if (isBooking && msgID < 0) ReloadAfterReconnect();
        handler(msgID, reply, IsOfType(reply, replyType) && isSucceed);
    };
    if (NetMgr::SendWatched(cmd, message, finish) >= 0) return true;
    finish(-1, Reply(), false);
    return false;
}
