// The part of `NetAPI` that passes the server's pushes to the features.

#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/format.h"
#include "features/festival/monthly_activity_model.h"
#include "features/island/ms_model.h"
#include "features/league/league_model.h"
#include "features/social/chat_ui_model.h"
#include "map/board/map_mgr.h"
#include "net/net_api.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "protocol/parse.h"
#include "ui/notices/news.h"
#include "ui/pools/pool_mgr_notice_tip_item.h"
#include "ui/windows/ui_mgr.h"

namespace {
constexpr int kFirstHighEndArea = 501, kSkinWon = 22900035;
}  // namespace

void NetAPI::Init() {
    NetMgr::OnReceiveData.Set(&NetAPI::OnReceiveData);
    RegisterServerPushMessage();
}

// Ties each push command to its handler. To support another command, add a row; a handler must
// have the signature of `Callback`, so a function with other parameters needs a lambda around it.
void NetAPI::RegisterServerPushMessage() {
    const std::pair<int, Callback> handlers[] = {
        {CmdProto::MessageCmdWorldChatMsg, ChatUIModel::ReceiveWorldChatMsg},
        {CmdProto::AllianceCmdBroadcastChatMessage, ChatUIModel::ReceiveAllianceChatMsg},
        {CmdProto::PurchaseNotify, Callback_PurchaseSucceed},
        {CmdProto::FreeAreaUnlockNotify, Callback_UnlockFirstAdvanceArea},
        {CmdProto::CommonActivePush, ServerPush_General},
        {CmdProto::FestivalEventNotOpen, MonthlyActivityModel::ServerReplyActivityIsOver},
        {CmdProto::FestivalNotifyLotteryStageReward, MonthlyActivityModel::ActivityA_And_B_StageRewardCallback},
        {CmdProto::NotifyPurchase, MSModel::MS_Purchase_CallBack},
        {CmdProto::NotifyIslandClose,
         [](int, const Reply& push, bool) {
             // The model wants the message itself, so the lambda unpacks it from the reply and
             // drops the other arguments.
             MSModel::MS_NotifyIslandClose_CallBack(push.As<GameProto::Island_status_config>());
         }},
        {CmdProto::MessageCmdFullServerNotification, PoolMgr_NoticeTipItem::GetOneNoticeMsgCallBack},
    };
    for (const auto& [cmd, handler] : handlers) NetMgr::RegisterServerPushMessage(cmd, handler);
}

// One command carries several kinds of push, told apart by `type`. Kinds without a case here are
// ignored without a log entry.
void NetAPI::ServerPush_General(int, const Reply& response, bool) {
    const auto& push = response.As<GameProto::Active_push_response>();
    switch (push.type()) {
        case GameProto::ACTIVE_PUSH_TYPE_BANNED_CHAT:
            // The push is just a signal: nothing in it is passed on, and the chat model requests
            // the data itself.
            return ChatUIModel::RequestPushData();
        case GameProto::ACTIVE_PUSH_TYPE_APPLY_LIST:
        case GameProto::ACTIVE_PUSH_TYPE_AGREE_APPLY: {
            GameProto::Alliance_response_data data;
            // The alliance data travels as a serialized message inside the push. A push without it
            // is dropped silently, whereas one that can't be parsed is logged. Both kinds share
            // this format, so the type is passed on to tell them apart.
            if (!push.has_any_data()) return;
            if (!ParseMessage(push.any_data().value(), data)) {
                return Debug::LogError("a push about alliances is damaged");
            }
            return LeagueModel::ServerPush_LeagueRelated(push.type(), data);
        }
        default:
            return;
    }
}

// Reads nothing from the reply: the command alone means that area 501 is to be opened.
void NetAPI::Callback_UnlockFirstAdvanceArea(int, const Reply&, bool) {
    // The area must be in the list before the next line, because `OpenPendingAreas` gets no
    // argument and has to find it there.
    MapMgr::pendingUnlockAdvancedAreaId().push_back(kFirstHighEndArea);
    TellWhenFree(&MapMgr::OpenPendingAreas);  // until then, the camera may be on its way to a bought area
    if (UIMgr::IsOpen("AdvancedAreaUnlockTipUI")) UIMgr::HideUI("AdvancedAreaUnlockTipUI");
}

/// Shows a notice from the server: the news that a player has won a skin, or a text by an administrator. Ignores skins
/// that this version doesn't know.
void PoolMgr_NoticeTipItem::GetOneNoticeMsgCallBack(int, const Reply& response, bool) {
    if (!response) return;
    const auto& notice = response.As<GameProto::Full_server_notification_data>();
    // The lottery is looked at first, and a notice with neither part shows nothing.
    if (notice.has_glory_lottery()) {
        const auto skin = TableDataMgr::GetSingleMonsterSkinData(static_cast<int>(notice.glory_lottery().skin_id()));
        if (!skin) return;
        // Needs two lookups, as `skin->name` is itself a text id. The player's nickname fills the
        // first place of the sentence and the translated skin name the second.
        AddOneNotice(Format(L10NMgr::GetText(kSkinWon), notice.nickname(), L10NMgr::GetText(skin->name)));
    } else if (notice.has_administrator()) {
        // This text comes from the server and is shown as it is, without a lookup by language.
        AddOneNotice(notice.administrator().message());
    }
}
