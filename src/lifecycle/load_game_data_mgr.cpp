/*
 * Asks the server for a player's complete game data and hands the reply to the features in a fixed
 * order. A load begins in `InitFromGameServer`, which arms a one-shot timeout report and sends the
 * request through `FetchGame`. A usable reply goes to `LoadServerGameData`, which loads the player
 * first, then runs the two tables `kLoads` and `kExtraLoads`, and finally raises
 * `Event_LoadGameDataOver`. A failed reply opens a window whose button sends the same request
 * again with the same receiver. The flag `isGetGameInfo` links the reply to the timeout report.
 * `LoadServerEveryUpdateGameData` is a separate, smaller path that refreshes only raid data and
 * trophies.
 */
#include "lifecycle/load_game_data_mgr.h"

#include "account/analytics/tdga_model.h"
#include "core/app/login_state.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer.h"
#include "engine/base/clock.h"
#include "engine/base/debug.h"
#include "engine/base/log.h"
#include "engine/scene/queue.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/activities/check_activity_model.h"
#include "features/activities/daily_chest/daily_reward_model.h"
#include "features/anniversary/anniversary_model.h"
#include "features/anniversary/harvest_requests.h"
#include "features/chapters/chapter_chest_model.h"
#include "features/chapters/chapter_model.h"
#include "features/chapters/settlement/open_settlement.h"
#include "features/chapters/unanswered_start.h"
#include "features/creatures/handbook/monster_illustration_msg_model.h"
#include "features/creatures/skin_pieces/skin_pieces_model.h"
#include "features/festival/happiness/happy_forward_model.h"
#include "features/festival/monthly_activity_model.h"
#include "features/festival/unanswered_purchase.h"
#include "features/handbook/handbook_model.h"
#include "features/hit_brick/hit_brick_activity_ui_model.h"
#include "features/island/ms_npc_model.h"
#include "features/league/league_boss_ready_model.h"
#include "features/league/league_model.h"
#include "features/league/single_contribution_ranking_model.h"
#include "features/league/technology/league_technology_panel.h"
#include "features/main/profile/user_infor_model.h"
#include "features/main/setting_model.h"
#include "features/main/vip/vip_model.h"
#include "features/player/backpack_model.h"
#include "features/plunder/plunder_arena_ui_model.h"
#include "features/plunder/plunder_battle_combat_record_model.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/plunder_initial_prompt_ui_model.h"
#include "features/plunder/plunder_ui_model.h"
#include "features/shop/limited_time_package_model.h"
#include "features/shop/shop_ui_model.h"
#include "features/social/chat_ui_model.h"
#include "features/tasks/task_model.h"
#include "features/tutorial/tutorial_model.h"
#include "features/tutorial/tutorial_ui_model.h"
#include "guides/guide_progress.h"
#include "lifecycle/login/login_steps.h"
#include "lifecycle/new_day.h"
#include "map/creatures/looks/monster_skin_model.h"
#include "map/creatures/monster_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/producers/batterball_mgr.h"
#include "map/saves/base_camp_model.h"
#include "map/weather/leaf_mgr.h"
#include "map/weather/weather_model.h"
#include "net/net_mgr.h"
#include "net/reports/other_device.h"
#include "net/requests/reload_after_reconnect.h"
#include "net/unanswered/early_deeds.h"
#include "net/unanswered/unanswered.h"
#include "net/unanswered/unanswered_counts.h"
#include "protocol/messages.h"
#include "storage/map_object_timer_control.h"
#include "storage/player_profile.h"
#include "ui/dialogs/question.h"
#include "ui/windows/ui_mgr.h"

constinit Event<void()> LoadGameDataMgr::Event_LoadGameDataOver;

namespace {

using Data = const GameProto::Login_data&;

// Seconds until a missing answer is reported. This is half of the 120 s that `FetchGame` allows,
// so an answer after 90 s is both reported as late and still loaded. The analytics event has 60S
// in its name, so change the two together.
constexpr float kReportedWait = 60;
constexpr int kNoDataTitle = 22900024, kNoData = 31500003, kTryAgain = 20300013;

// Not an entry of `kLoads`, because `LoadServerGameData` has to run it before it asks
// `OtherDevice::HasGoneOn`. Both calls share one `Guarded`, so an exception in the first one also
// skips `BeginLoad`.
void LoadPlayer(Data data) {
    const GameProto::Game_data& game = data.game_data();
    PlayerModel::LoadGameDataFromServer(static_cast<int>(game.limit_money()), static_cast<int>(game.limit_stone()),
                                        data.player_data(), data.essential_data(), game.ap_data(),
                                        static_cast<int>(game.camp_data().star()));
    UnansweredPrice::BeginLoad(static_cast<int>(game.cost_diamond_total()));
}

/// Loads the data about raids on the garden again, because reports sent since the login may have changed it.
void LoadDefence(Data data) {
    // Without this check, protobuf would return an empty default message for a missing field, and
    // the raid model would load that as if the server had sent it.
    if (data.has_plunder_data()) PlunderInitialPromptUIModel::LoadReportedData(data.plunder_data());
}

// Reports the end of the tutorial once. It runs at each load: while the tutorial is unfinished it
// does nothing, so a later load tries again, and a stored value other than 0 means that the event
// has been sent.
void ReportEndOfTutorial() {
    if (!GuideProgress::CheckPlunderTutorialOver() || PlayerProfile::LoadFristTutorialOver() != 0) return;
    TDGAModel::UserDefineEvent(SelfEvent::FRIST_TUTORIAL_OVER, "");
    // Stored only after the event has been passed on. If sending throws, the value stays 0 and the
    // next load reports again.
    PlayerProfile::SaveFristTutorialOver(1);
}

/// Functions that pass the game data to the features. Keep their order, because some depend on earlier ones.
constexpr void (*kLoads[])(Data) = {
    [](Data) { MonsterMgr::ClearMonsterLineUpData(); },  // the old data may belong to creatures that no longer exist
    [](Data data) { HandbookModel::LoadGameDataFromServer(data.game_data().sign_data(), data); },
    [](Data data) { PlunderUIModel::LoadDataFromServer(data.has_army_data() ? &data.army_data() : nullptr); },
    &LoadDefence,
    // reserves the ids of saved creatures, so call it before `BaseCampModel` gives out new ids
    [](Data) { LeagueBossReadyModel::LoadPlunderFromLocalCache(); },
    [](Data data) { BaseCampModel::LoadDataFromServer(data.game_data()); },
    // the data of the anniversary map refers to creatures of the previous load
    [](Data) { AnniversaryModel::DropData(); },
    [](Data data) {
        const auto& game = data.game_data();
        // Null tells the model that the server sent no attack data; the plain getter would return
        // an empty message instead, which looks the same as a list without entries.
        PlunderBattleCombatRecordModel::LoadDataFromServer(game.has_attack_data() ? &game.attack_data() : nullptr);
    },
    [](Data data) { ShopUIModel::LoadGameDataFromServer(data.game_data().shop_data()); },
    &WeatherModel::LoadGameDataFromServer,
    [](Data data) { TrophyBallMgr::InitBaseCampDataFromServer(data.game_data().camp_data().floating()); },
    [](Data) { BatterballMgr::InitFromCache(); },
    [](Data data) { ChapterModel::LoadDataFromServer(data.game_data().chapter_data()); },
    [](Data data) { ChapterChestModel::InitDataFromServer(data.game_data().treasure_data().level_box()); },
    [](Data data) { DailyRewardModel::InitializeLoadServerData(data.game_data().treasure_data()); },
    [](Data data) { TaskModel::LoadGameDataFromServer(data.game_data().camp_data().task_data()); },
    [](Data data) { MonsterSkinModel::Initialize(data.game_data().extend_data().monster_skin()); },
    [](Data data) { UserInforModel::LoadGameDataFromServer(data.game_data().avatar_data()); },
    [](Data data) { TutorialModel::InitTutorialData(data.game_data().tutorial_data()); },
    [](Data) { MSNpcModel::Initialize(); },
    [](Data) { LeafMgr::InitDataFromCache(); },
};

/// Functions that do not take the game data as an argument. They run after `kLoads`, because some use what `kLoads` has
/// loaded.
constexpr void (*kExtraLoads[])() = {
    &OpenSettlement::BookSaved,
    &UnansweredPurchase::Settle,
    &UnansweredStart::Settle,
    &LeagueTechnologyPanel::SettleDonations,
    &SkinPiecesModel::Init,
    &MapObjectTimerControl::StartCountingExitTime,
    &BackpackModel::LoadGameDataFromServer,
    &ActivityTaskUIModel::InitActivityRed,
    &LimitedTimePackageModel::LoadGameDataFromServer,
    &MonthlyActivityModel::LoadGameDataFromServer,
    &SettingModel::LoadGameDataFromLocaCache,
    &TutorialUIModel::Init,
    &VIPModel::RegistrationEvent,
    &PlunderUIModel::LoadCacheRewardData,
    [] { PlunderInProgressModel::InitData(false); },
    &PlunderArenaUIModel::InitDataFormServer,
    &PlunderArenaUIModel::CheckForCutOffChallenge,
    &ActivityTaskUIModel::Init,
    &CheckActivityModel::Requset_CheckActivityData,
    &ChatUIModel::InitData,
    &ChatUIModel::Get_Chat_Config_Event,
    &VIPModel::InitDataFromServer,
    &LeagueModel::LoadGameDataFromServer,
    &SingleContributionRankingModel::ReqeustLeagueRankData,
    &MonsterIllustrationMsgModel::Initialize,
    &AwaitNewDay,
    &HitBrickActivityUIModel::ForgetLostReports,
    &ReportEndOfTutorial,
};

// Opens the window for a failed reply. The title carries the player's id if an account is known,
// as in "title(7)", and the text starts with the local time to the millisecond, so that a
// screenshot identifies the failed request.
void OfferToAskAgain(std::function<void(Data)> use) {
    const std::string& title = L10NMgr::GetText(kNoDataTitle);
    const Information noData{
        .title = LoginState::UserAccount() ? Format("{0}({1})", title, LoginState::UserID()) : title,
        .content =
            Format("{0:yyyy-MM-dd HH:mm:ss.fff}\n{1}", ToCalendar(WallClock::Local()), L10NMgr::GetText(kNoData)),
        .button = L10NMgr::GetText(kTryAgain)};
    // Passes `use` on to the next request, so the player can repeat this as often as the reply
    // fails, and the first good reply still reaches the original receiver.
    noData.Show([use = std::move(use)] { LoadGameDataMgr::FetchGame(use); });
}

void RequestGameInfo() {
    // Counts loads, not requests. The button in the window calls `FetchGame` directly, so a load
    // that needs three attempts adds 1.
    ++GameLoads::loads;
    LoadGameDataMgr::FetchGame([](Data data) {
        // Set before the features load, so the timeout report depends only on the arrival of the
        // data and not on how the loading goes.
        GameLoads::isGetGameInfo = true;
        LoadGameDataMgr::LoadServerGameData(data);
    });
}

}  // namespace

void LoadGameDataMgr::InitFromGameServer() {
    isGetGameInfo = false;
    // The id is copied now, because another player may have signed in when the timer fires. The
    // timer is armed once per load; a retry from the window does not start it again.
    Timer::AddDelayFunc(kReportedWait, [user = LoginState::UserID()] {
        if (isGetGameInfo) return;
        Debug::LogWarningFormat("GetGameInfo: no answer for {0} in {1} s", user, kReportedWait);
        TDGAModel::UserErrorEvent(SelfEvent::GAME_DATA_GET_TIME_OUT_60S, std::to_string(user));
    });
    RequestGameInfo();
}

void LoadGameDataMgr::FetchGame(std::function<void(const GameProto::Login_data&)> use) {
    // This reply is the longest and may take a while. On a connection that needs more than two minutes for it, the
    // heartbeats come too late, which closes the connection anyway.
    constexpr float kLongestLoad = 120;
    // Begin the wait before sending, so that the reply finds it already running. The callback ends
    // it first, for good and failed replies alike.
    LoginSteps::BeginWait(kLongestLoad);
    NetMgr::Send(CmdProto::GetGameInfo, [use = std::move(use)](int, const Reply& reply, bool) {
        LoginSteps::EndWait();
        // The window is opened from the main thread's queue instead of inside the network
        // callback. `use` is copied, since the task runs after this callback has returned.
        if (!reply) return RunOnMainThread([use] { OfferToAskAgain(use); });
        use(reply.As<GameProto::Login_data>());
    });
}

// Each load runs in its own `Guarded`, so a feature that throws does not keep the later ones from
// loading, and the event at the end is still raised. Handlers of that event therefore can't assume
// that every feature has loaded successfully.
void LoadGameDataMgr::LoadServerGameData(const GameProto::Login_data& loginData) {
    OtherDevice::BeginLoad(loginData.game_data().tutorial_data());
    Guarded([&] { LoadPlayer(loginData); });
    if (OtherDevice::HasGoneOn()) {
        // Drop these before the tables run, so that the features don't load on top of leftovers
        // from this device. Separate guards let the other three go even if one fails.
        Guarded(&UnansweredCounts::DropAll);
        Guarded(&EarlyDeeds::DropAll);
        Guarded(&HarvestRequests::DropLost);
        Guarded(&HappyForwardModel::DropUnheardScores);
    }
    ForgetLostQuestions();
    // Lives until the function returns, so it spans both tables, `EndLoad` and the handlers of the
    // event. Keep it after `ForgetLostQuestions`.
    const LoadQuestions questions;
    for (const auto load : kLoads) Guarded([&] { load(loginData); });
    for (const auto load : kExtraLoads) Guarded(load);
    OtherDevice::EndLoad();
    Event_LoadGameDataOver();
}

void LoadGameDataMgr::LoadServerEveryUpdateGameData(const GameProto::Login_data& data) {
    // Comes before the check for the essential data, so the raid data is refreshed even if the
    // trophies can't be.
    PlunderInitialPromptUIModel::LoadDataFromServer(data.plunder_data());
    if (!data.has_essential_data()) return Debug::LogError("缺少必要数据：掠夺奖杯数");
    // Don't change the trophies while the result of a raid is shown, or the change would look like part of the result.
    // "PlunderUI" fetches the new number when it opens.
    if (UIMgr::IsOpen("PlunderSettlementUI")) return;
    // Reached only if the essential data was sent. A missing message would read as default values,
    // which would overwrite the player's trophies.
    PlayerModel::UpdateTrophyMount(static_cast<int>(data.essential_data().trophy()));
}
