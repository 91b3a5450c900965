/*
 * Pairs window names with functions that show those windows filled with made-up data. The chat,
 * the mail and the rankings get their data through their models before the window opens, in the
 * form of server replies. The popup takes its data as an argument of `ShowUI`, and the profile is
 * opened first because its controller takes the reply.
 */
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/player_state.h"
#include "core/time/timer_mgr.h"
#include "features/social/chat_ui_model.h"
#include "features/social/leaderboard_model.h"
#include "features/social/mail_model.h"
#include "features/social/player_detailed_infor_ui_ctrl.h"
#include "features/social/player_msg_data.h"
#include "net/requests/callback.h"
#include "protocol/messages.h"
#include "social_messages.h"
#include "ui/windows/ui_mgr.h"
#include "windows/window_sample.h"

static const WindowSample chat{
    "ChatUI", [] {
        EndPlayerState();
        for (const char* text : {"早上好！", "<a Sprite=expression_3>expression_3</a>",
                                 "Look at my [-50103#spirit]. It took me ages, and three houses, to raise it."}) {
            // Each text gets its own message, so a later line cannot change an earlier one that is
            // still held by pointer.
            const auto line = std::make_shared<GameProto::Chat_event>(LineOf(7, text));
            line->mutable_player()->set_vip_level(3);
            line->set_open_card(true);
            ChatUIModel::ReceiveWorldChatMsg(0, Reply(line), true);
        }
        UIMgr::ShowUI("ChatUI");
    }};

static const WindowSample mail{
    "MailUI", [] {
        // The clock is set first, because both mails take their time from `GetSeconds()` below.
        TimerMgr::MServerTimestampLong(1'748'736'000'000);
        // Nested messages stand in angle brackets here, because `Format` uses braces for its
        // placeholders.
        MailModel::RequestMailListCallback(FromText<GameProto::Get_mail_list_response>(Format(
            R"(list <list <time: {0} title_id: 28400007 content_id: 26800015 type: MAIL_TYPE_ACTIVITY
                       reward_list [<id: 3 count: 50>, <id: 1 count: 500>, <id: 2 count: 500>, <id: 55001 count: 2>,
                                    <id: 10101 count: 3>, <id: 9 count: 1>]>
                 list <time: {0} title_id: 28400006 content_id: 26800015>>)",
            TimerMgr::GetSeconds())));
        UIMgr::ShowUI("MailUI");
    }};

static const WindowSample rankings{
    "LeaderboardUI", [] {
        // The id is read before `EndPlayerState()`, so it does not depend on what that call does
        // to the player data.
        const auto me = static_cast<unsigned>(PlayerModel::Data().UserID());
        EndPlayerState();
        // Users 2 and 1 lead the first ranking with 95 and 90 points, and have changed places in
        // the second with 800 and 990. The player stays at 12 points and rank 431.
        LeaderboardModel::GetRankData(
            RankingOf(GameProto::RANK_TYPE_SIGN, {{2, 95}, {1, 90}, {4, 80}, {3, 70}}, {me, 12}, 431));
        auto now = RankingOf(GameProto::RANK_TYPE_SIGN, {{1, 990}, {2, 800}, {4, 640}, {3, 75}}, {me, 12}, 431);
        now.mutable_data()->mutable_info(0)->mutable_player_data()->set_vip_level(8);
        LeaderboardModel::GetRankData(now);
        UIMgr::ShowUI("LeaderboardUI");
    }};

static const WindowSample popup{
    "PlayerMsgUI", [] {
        // Static, so the first run creates the window to read its position and later runs reuse
        // the value.
        static const Vec3 middle = UIMgr::CreateUI("PlayerMsgUI")->Object().Position();
        UIMgr::ShowUI("PlayerMsgUI", PlayerMsgData{.postion = middle, .userName = "云朵口袋", .userId = 7});
    }};

static const WindowSample profile{"PlayerDetailedInforUI", [] {
                                      auto* window = UIMgr::ShowUI<PlayerDetailedInforUICtrl>("PlayerDetailedInforUI");
                                      // This text does not pass through `Format`, so it can use
                                      // braces. The last identity is left empty on purpose of
                                      // showing three filled places and one without ids.
                                      window->ShowUI(FromText<GameProto::Get_more_info_response>(R"(
        player {name: "云朵口袋" icon: 6553700 vip_level: 4} essential {level: 23}
        plunder_army_data {handbook_bonus: 2500 defense_army [{identity {only_id: 1 monster_id: 50103}},
            {identity {only_id: 2 monster_id: 50202}}, {identity {only_id: 3 monster_id: 50303}}, {identity {}}]})"));
                                      window->RefreshButtonShow(false, true, 20);
                                  }};
