#include "features/hit_brick/hit_brick_activity_ui_model.h"

#include <algorithm>

#include "account/platform/zorv_game_call_native.h"
#include "account/web/server_choice.h"
#include "core/basics/saturated.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer.h"
#include "engine/base/debug.h"
#include "engine/base/listener.h"
#include "engine/device/web.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/hit_brick/hit_brick_game_mgr.h"
#include "features/hit_brick/hit_brick_game_model.h"
#include "net/bookings/web_booking.h"
#include "net/requests/reload_after_reconnect.h"
#include "net/unanswered/unanswered.h"
#include "protocol/messages.h"
#include "protocol/parse.h"
#include "protocol/print.h"
#include "ui/notices/news.h"
#include "ui/notices/toast.h"

namespace {
using Model = HitBrickActivityUIModel;

constexpr float kFirstPause = 5, kLongestPause = 300;

struct State {
    std::string token;
    std::map<GameProto::AD_GAMES_TYPE, GameProto::Ad_games_config> games;
    GameProto::Get_ad_games_data_response gameData;
    GameProto::Report_ad_games_response userData;
    int reportsUnderWay = 0, answeredReports = 0;
    /// number of reports without a reply, whose rewards may be missing from the player's data
    int lostReports = 0;
    bool lacksReward = false;  ///< true if a load is needed to get the reward of a lost report
    float pause = kFirstPause;
    DelayAction nextQuestion;
};
constinit int signOuts = 0;
constexpr int kTitle = 93400001, kNoAnswer = 20400009;

struct Victory {
    int game = 0, score = 0, level = 0;
    int end = 0;  ///< end of the activity for this player, in seconds of the server's clock
};
BOOST_DESCRIBE_STRUCT(Victory, (), (game, score, level, end))

constexpr Unanswered<Victory> kVictories("BrickVictories");

State& TheState() {
    static State state;
    return state;
}

const GameProto::User_ad_games_reward_record* PlayersRecord() {
    if (!Model::BlockGame()) return nullptr;
    const auto found = Model::gameData().record().find(Model::BlockGame()->id());
    return found == Model::gameData().record().end() ? nullptr : &found->second;
}

void WarnOf(GameProto::AD_GAMES_STATUS status) {
    Debug::LogWarningFormat("没有获取成功{0}", DisplayName(status));
}

/// Asks for the list of games after a pause, which doubles each time, up to `kLongestPause`.
void AskAgainSoon() {
    State& state = TheState();
    Timer::Remove(state.nextQuestion);
    state.nextQuestion = Timer::AddDelayFunc(state.pause, &Model::RequestActivityConfig);
    state.pause = std::min(state.pause * 2, kLongestPause);
}

void Report(const Victory& victory, const std::function<void()>& onSuccess, bool isAgain);

void FetchReward() {
    if (std::exchange(TheState().lacksReward, false)) ReloadNow("the victory's answer was lost");
}

/// Handles the victories whose reports got no reply. Drops those of an earlier activity. Reports a victory again if the
/// service has not recorded it. Otherwise reloads the game to get the reward, unless the game has been loaded since.
/// The reload waits until it doesn't interrupt the player.
void SettleVictories(const GameProto::User_ad_games_reward_record& record) {
    const int lost = std::exchange(TheState().lostReports, 0);
    kVictories.SettleEach([&](const Victory& victory) {
        if (victory.end != Model::RewardEndTime()) return;
        if (std::cmp_less(record.reward_index(), victory.level))
            return Report(victory, [level = victory.level] { HitBrickGameModel::TakeVictory(level); }, true);
        if (lost == 0) return;
        TheState().lacksReward = true;
        TellWhenFree(&FetchReward);
    });
}

/// Handles the service's list of games. Errors are logged, but not shown to the player. `answeredBefore` is the number
/// of answered reports when the list was requested.
void TakeConfig(const WebAnswer& answer, int answeredBefore) {
    GameProto::Get_ad_games_data_response data;
    if (!answer.IsGood() || !ParseMessage(answer.text, data)) {
        AskAgainSoon();
        return Debug::LogWarningFormat("请求错误：code{0}", answer.status);
    }
    if (data.status() != GameProto::AD_GAMES_STATUS_SUCCESS) {
        AskAgainSoon();
        return WarnOf(data.status());
    }
    // A report was answered meanwhile, so the record may lack the won level.
    if (answeredBefore != TheState().answeredReports) return Model::RequestActivityConfig();
    TheState().games.clear();
    for (const auto& game : data.game_list()) TheState().games[game.type()] = game;
    TheState().gameData = std::move(data);
    // Ignore the record while a report waits for its reply. The record may already include the won level, and the reply
    // would then grant no reward.
    if (const auto* record = PlayersRecord(); record && TheState().reportsUnderWay == 0) {
        HitBrickGameModel::GameInitForServer(static_cast<int>(record->reward_index()),
                                             static_cast<int>(record->total_score()));
        SettleVictories(*record);
    }
    // While a victory is being reported again, let the pause grow in case that fails too.
    if (TheState().reportsUnderWay == 0) TheState().pause = kFirstPause;
    Model::Event_DictRefresh();
}

WebCall CallTo(const std::string& url, std::string byteArray) {
    // the parameters contain the token, so they are not logged
    Debug::LogFormat("发起了Post请求,请求地址：{0}；请求参数：{1}", url, "bytes");
    // The service expects this type, although the body is not JSON.
    return {.address = url, .headers = {"Content-Type: application/json;charset=utf-8"}, .body = std::move(byteArray)};
}

std::string ConfigEvent() {
    GameProto::Get_ad_games_data_event event;
    event.set_token(Model::Token());
    event.set_version(ZorvGameCallNative::GetAppVersionNumber());
    return event.SerializeAsString();
}

WebCall QuestionForRecord() {
    return CallTo(ServerChoice::GetWebServiceURL(Model::DataPath), ConfigEvent());
}

bool IsBooked(const Victory& victory, const WebAnswer& config) {
    GameProto::Get_ad_games_data_response data;
    if (!config.IsGood() || !ParseMessage(config.text, data)) return false;
    const auto record = data.record().find(static_cast<unsigned>(victory.game));
    return record != data.record().end() && record->second.end_time() == victory.end &&
           std::cmp_greater_equal(record->second.reward_index(), victory.level);
}

void TakeReportAnswer(const WebBooking::Answer& answer, const Victory& victory, int number,
                      const std::function<void()>& onSuccess, bool isAgain) {
    --TheState().reportsUnderWay;
    ++TheState().answeredReports;
    if (IsBooked(victory, answer.state)) {
        UnansweredRecords::Drop(number);
        return ReloadNow("the victory's answer was lost");
    }
    if (!answer.IsGood() || !ParseMessage(answer.text, TheState().userData)) {
        UnansweredRecords::Lose(number, nullptr);
        ++TheState().lostReports;
        AskAgainSoon();
        if (!isAgain) ShowToast(kNoAnswer);
        return Debug::LogWarningFormat("请求错误：code{0}", answer.status);
    }
    UnansweredRecords::Drop(number);
    TheState().pause = kFirstPause;
    const GameProto::AD_GAMES_STATUS status = Model::userData().status();
    if (status == GameProto::AD_GAMES_STATUS_SUCCESS) {
        // earlier reports without a reply were about this level too, so no reward is missing any more
        TheState().lostReports = 0;
        return onSuccess();
    }
    if (answer.mayBeBooked) return ReloadNow("the victory's answer was lost");
    if (status == GameProto::AD_GAMES_STATUS_REQUEST_ERROR) {
        if (Model::BlockGame()) ActivityTaskUIModel::ActivityTimeOver(static_cast<int>(Model::BlockGame()->id()));
        HitBrickGameModel::ShowActivityOver();
    }
    WarnOf(status);
}

void Report(const Victory& victory, const std::function<void()>& onSuccess, bool isAgain) {
    GameProto::Report_ad_games_event event;
    event.set_token(Model::Token());
    event.set_id(static_cast<unsigned>(victory.game));
    event.set_score(static_cast<unsigned>(victory.score));
    event.set_total_score(static_cast<unsigned>(victory.level));
    ++TheState().reportsUnderWay;
    const int number = kVictories.Keep(victory);
    UnansweredRecords::Await(number);
    const auto answered = [=, player = signOuts](const WebBooking::Answer& answer) {
        if (player == signOuts) TakeReportAnswer(answer, victory, number, onSuccess, isAgain);
    };
    const WebCall call = CallTo(ServerChoice::GetWebServiceURL(Model::ReportPath), event.SerializeAsString());
    // a repeated report must not interrupt the player
    if (isAgain) return WebBooking::SendInBackground(call, answered, &QuestionForRecord);
    WebBooking::Send(call, answered, &QuestionForRecord);
}
}  // namespace

const std::string& Model::Token() {
    return TheState().token;
}

const std::map<GameProto::AD_GAMES_TYPE, GameProto::Ad_games_config>& Model::AD_GameDict() {
    return TheState().games;
}

const GameProto::Get_ad_games_data_response& Model::gameData() {
    return TheState().gameData;
}

const GameProto::Report_ad_games_response& Model::userData() {
    return TheState().userData;
}

const GameProto::Ad_games_config* Model::BlockGame() {
    const auto found = AD_GameDict().find(GameProto::AD_GAMES_TYPE_BLOCK);
    return found == AD_GameDict().end() ? nullptr : &found->second;
}

int Model::RewardEndTime() {
    const auto* record = PlayersRecord();
    return record ? std::max(Saturated(record->end_time()), 0) : 0;
}

void Model::LoadDataForServer(std::string_view token) {
    TheState().token = token;
}

void Model::Forget() {
    Timer::Remove(TheState().nextQuestion);
    TheState() = {};
    ++signOuts;
}

void Model::ForgetLostReports() {
    TheState().lostReports = 0;
    TheState().lacksReward = false;
}

static const Listener joinsList{ActivityTaskUIModel::Event_ListArrived, [] { Model::Event_DictRefresh(); },
                                &Model::RequestActivityConfig};

void Model::RequestActivityConfig() {
    GameWebRequest_POST(
        ServerChoice::GetWebServiceURL(DataPath), ConfigEvent(),
        [answered = TheState().answeredReports](const WebAnswer& answer) { TakeConfig(answer, answered); });
}

void Model::RequestUserDataConfigint(int id, int score, int totalscore, std::function<void()> callback) {
    Report({id, score, totalscore, RewardEndTime()}, callback, false);
}

void Model::GameWebRequest_POST(const std::string& url, std::string byteArray,
                                std::function<void(const WebAnswer&)> callback) {
    WebRequest::Send(CallTo(url, std::move(byteArray)), [callback, player = signOuts](const WebAnswer& answer) {
        if (player == signOuts) callback(answer);
    });
}

std::vector<GameProto::Activity_base_data> Model::AD_Game_data2Base_data() {
    std::vector<GameProto::Activity_base_data> entries;
    for (const auto& game : gameData().game_list()) {
        GameProto::Activity_base_data& entry = entries.emplace_back();
        entry.set_only_id(game.id());
        entry.set_activity_type(GameProto::ACTIVITY_AD_GAMES);
        entry.set_name_cn(game.title());
        entry.set_name_en(L10NMgr::GetText(kTitle));  // the service only sends Chinese texts
        entry.set_des_cn(game.describe());
        entry.set_start_time(game.start_time());
        entry.set_end_time(game.end_time());
        entry.set_status(game.switch_());
    }
    return entries;
}

void Model::DropLine() {
    HitBrickGameMgr::BackToMainWindow();
}
