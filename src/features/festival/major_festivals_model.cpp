/*
 * Loads the festival from the server's response, turns score into levels, and runs the cat
 * butler's automatic merging. RequestCallBack first deals with saved data of another festival,
 * then sets level, score and month, and then passes the response on to the lottery, chapter and
 * pass models. During play, score arrives through AddEventScore and SetIntegral, which calls
 * SetFestivalsLevel for each level gained. The butler is independent of this: a switch and a timer
 * that renews itself.
 */
#include "features/festival/major_festivals_model.h"

#include "account/analytics/tdga_model.h"
#include "assets/sound/sound_mgr.h"
#include "config/rows/activity_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/is_in.h"
#include "core/basics/saturated.h"
#include "core/player/currency.h"
#include "core/player/player_state.h"
#include "core/time/owned_timer.h"
#include "core/time/timer_mgr.h"
#include "engine/base/describe.h"
#include "engine/base/json_if_good.h"
#include "engine/base/listener.h"
#include "engine/device/preferences.h"
#include "engine/motion/skeleton.h"
#include "features/festival/chapter/major_festivals_scen_ui_ctrl.h"
#include "features/festival/major_festival_glory_model.h"
#include "features/festival/major_festivals_chapter_model.h"
#include "features/festival/major_festivals_lottery_model.h"
#include "features/festival/monthly_activity_model.h"
#include "features/festival/pass/major_festival_pop_ups_ui_ctrl.h"
#include "features/festival/unanswered_purchase.h"
#include "features/festival/unanswered_score.h"
#include "features/handbook/item_sheet/map_object_msg_ui.h"
#include "features/shop/shop_ui_model.h"
#include "features/tasks/task_model.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "storage/player_profile.h"
#include "ui/windows/ui_mgr.h"

using Festivals = MajorFestivalsModel;

namespace {

constexpr MonthlyActivityType type = MonthlyActivityType::MaojorFestival;
constexpr int kMonths = 12;
constexpr float kAutoMergeSeconds = 1.5f;

auto& integral = PlayerState<int>();
auto& festivalsLevel = PlayerState<int>();
// Stays 0 until the first load. Until then SetIntegral raises no level, and
// RequestAddMajorIntegral sends nothing.
constinit int maxLevel = 0;
constinit int gloryMonth = 1;  // not 0, because the tickets have no picture for month 0
auto& autoMergeCheckTimer = PlayerState<OwnedTimer>();

// Score goes through AddEventScore rather than straight into the variable, so that any gain can
// raise the level.
const RegisterCurrency score{
    DMDataID::ActivityScore,
    {.icon = "League_Currency", .count = Festivals::Integral, .change = Festivals::AddEventScore}};

/// The board and tasks of the festival before, as they were saved on the device.
struct FestivalBefore {
    int start = 0;
    std::string board, tasks;
};
BOOST_DESCRIBE_STRUCT(FestivalBefore, (), (start, board, tasks))

/// Clears the saved data if it belongs to another festival, and returns true in this case. Keeps the data of the
/// festival before: if that festival returns, the device's date was wrong for a while.
bool ChangeFestival(int startTime) {
    // Despite the name of the function, this value is the start time of the festival whose data is
    // on the device.
    const int last = PlayerProfile::LoadActivityEndTime();
    if (last == startTime) return false;
    // The older copy must be read before the same key is overwritten below. If festival A is saved
    // and B arrives, A is kept as the copy. If A then returns, its copy is read here, B takes its
    // place, and A's board and tasks are restored.
    const std::string boardKey = MajorFestivalsChapterModel::StorageKey(), keyBefore = boardKey + "Before";
    const auto before =
        FromJsonIfGood<FestivalBefore>(Preferences::GetText(keyBefore), keyBefore).value_or(FestivalBefore());
    Preferences::SetText(
        keyBefore, ToJson(FestivalBefore{last, Preferences::GetText(boardKey), PlayerProfile::LoadActivityTask()}));
    // Must come after the copy is made and before anything is restored, or it would delete what is
    // to be kept.
    PlayerProfile::DeleteMajorfestivalData();
    PlayerProfile::SaveActivityEndTime(startTime);
    // A missing or unreadable copy has start 0, so it doesn't match a real start time and nothing
    // is restored.
    if (before.start != startTime) return true;
    Preferences::SetText(boardKey, before.board);
    PlayerProfile::SaveActivityTask(before.tasks);
    TaskModel::ReloadFestivalTasks();
    return true;
}

void ReportHoursPlayed() {
    // Counts each hour begun: 7,199 seconds give 2, and 7,200 give 3.
    const int hours = static_cast<int>(PlayerProfile::LoadKeyMajorFestivalsRunTime() / 3600) + 1;
    TDGAModel::UserDefineEvent(SelfEvent::MAJORFESTIVALS_CHAPTER_TOTALTIME_CHAPTER_RUN_TIME, TextOf(hours));
    PlayerProfile::SaveKeyMajorFestivalsRunTime(0);
}

}  // namespace

// A response without success changes nothing. The order of the steps matters, since later ones use
// values set by earlier ones.
void Festivals::RequestCallBack(const GameProto::Response_large_festival_event_data& response) {
    if (response.status() != GameProto::LARGE_FESTIVAL_EVENT_STATUS_SUCCESS) return;
    const auto& data = response.data();
    // Must run before the chapter is loaded from the device, or the old festival's board would be
    // loaded.
    const bool isNew = ChangeFestival(static_cast<int>(data.open_data().start_time()));
    MonthlyActivityModel::OpenTime(type, static_cast<std::int64_t>(data.open_data().end_time()));
    // The table holds the rows of all twelve months, and levels start at 0: 372 rows would give 31
    // per month and a highest level of 30. An empty table would give -1, hence the lower bound.
    maxLevel = std::max(static_cast<int>(TableDataMgr::GetAllPassportDatas().size()) / kMonths - 1, 0);
    festivalsLevel = std::min(Saturated(data.level()), maxLevel);
    integral = Saturated(data.score());
    // Set before the other models are loaded, because texts and pass rows are chosen by month.
    SetGloryMonth(std::min(Saturated(data.glory_activity_month()), kMonths));
    MajorFestivalsLotteryModel::InitData(data);
    // The shop's purchase counts start again at 0 with each festival and each chapter.
    const int chapterBefore = MajorFestivalsChapterModel::CurrentChapterIndex();
    // The old chapter was read above because LoadGameDataFromServer replaces it. The comparison is
    // by value whatever the signedness, so a chapter of -1 cannot equal a large unsigned number.
    if (isNew || std::cmp_not_equal(chapterBefore, data.current_level()))
        ShopUIModel::ClearMajorFestivalsShop(chapterBefore);
    MajorFestivalsChapterModel::LoadGameDataFromLocaCache();
    MajorFestivalsChapterModel::LoadGameDataFromServer(static_cast<int>(data.current_level()),
                                                       {data.task_record().begin(), data.task_record().end()},
                                                       {data.bought_list().begin(), data.bought_list().end()});
    // Needs the purchases that LoadGameDataFromServer has just recorded.
    UnansweredPurchase::SettleGoods(MajorFestivalsChapterModel::ServerRecordShop());
    MajorFestivalGloryModel::LoadGameDataFromServer(festivalsLevel, data.glory_type(), data.reward_record());
    UnansweredScore::Settle();
    // If a festival's board is open, but belongs to an earlier festival or to another chapter, replace it.
    if (isNew || !MajorFestivalsChapterModel::IsOnBoard()) MajorFestivalsScenUICtrl::ReloadBoard();
}

bool Festivals::IsActivityOpen() {
    return MonthlyActivityModel::GetState(type);
}

int Festivals::GloryMonth() {
    return gloryMonth;
}

void Festivals::SetGloryMonth(int month) {
    gloryMonth = month;
}

// Gives the ticket texts the month's offset whenever the event asks for a text id.
static const Listener ticketTexts{MapObjectMsgUI::Event_TextOfMonth, &Festivals::GetTextID};

// Level 5 in month 3 reads row 305. The result is null if the table has no such row.
RowPtr<PassportData> Festivals::CurrentPassportData() {
    return TableDataMgr::GetSinglePassportData(GetPassportDataID(festivalsLevel));
}

RowPtr<NonObjectData> Festivals::NonObjectData() {
    return TableDataMgr::GetSingleNonObjectData(static_cast<int>(DMDataID::ActivityTicket));
}

// --- score and level

int Festivals::Integral() {
    return integral;
}

int Festivals::CurrentIntegralLimit() {
    const auto row = CurrentPassportData();
    return row ? row->needExp : 0;
}

// Without a cost, as at the last level, the share is 1, which also avoids a division by zero. A
// score of 30 out of 120 gives 0.25.
float Festivals::ShareOfLevel() {
    const int need = CurrentIntegralLimit();
    return need > 0 ? Clamp(static_cast<float>(integral) / static_cast<float>(need), 0, 1) : 1;
}

void Festivals::SetIntegral(int value) {
    integral = value;
    // If levels 3 and 4 cost 100 and 150, a score of 270 at level 3 ends at level 5 with 20 left.
    // A missing row must end the loop, because its limit of 0 would give levels for free.
    while (festivalsLevel < maxLevel && CurrentPassportData() && integral >= CurrentIntegralLimit()) {
        // The cost is subtracted first, since raising the level changes what CurrentIntegralLimit
        // returns.
        integral -= CurrentIntegralLimit();
        SetFestivalsLevel(festivalsLevel + 1);
    }
    Event_MajorFestivalsIntegralChange(value);
}

void Festivals::AddEventScore(int value) {
    // The sum is made in 64 bits, so that it cannot overflow before it is limited to the range of
    // an int.
    SetIntegral(Saturated(std::int64_t{integral} + value));
}

void Festivals::RequestAddMajorIntegral(const TapEventData& data, Callback callback, Point cell) {
    if (festivalsLevel >= maxLevel) return callback(0, Reply(), true);
    GameProto::Event_update_score_event event;
    event.set_id(data.id);
    // The row must have at least two output counts, of which the second is the score.
    event.set_score(data.outputCount[1]);
    const auto handler = [callback = std::move(callback)](const Answer<>& answer) {
        callback(answer.msgID, answer.reply, answer.isSucceed);
    };
    // The handler is wrapped together with the row and the cell by UnansweredScore, which
    // RequestCallBack settles on the next load.
    Ask(CmdProto::FestivalUpdateScore, event, UnansweredScore::Until(data, cell, handler));
}

int Festivals::FestivalsLevel() {
    return festivalsLevel;
}

int Festivals::MaxLevel() {
    return maxLevel;
}

void Festivals::SetFestivalsLevel(int value) {
    festivalsLevel = std::min(value, maxLevel);
    // SetIntegral calls this only below the highest level, so a climb gets here once. The report
    // also sets the played time back to 0.
    if (festivalsLevel == maxLevel) {
        ReportHoursPlayed();
    } else if (IsIn(GameState::EventTemplate)) {
        TDGAModel::UserDefineEvent(SelfEvent::GENERAL_ACTIVITY_GLORY_LEVEL, TextOf(festivalsLevel));
    }
    // Refreshed before the event, so that listeners find the rewards of the new level.
    MajorFestivalGloryModel::RefreshRewardState(festivalsLevel);
    Event_MajorFestivalsLevel(festivalsLevel);
    UIMgr::ShowUI("MajorFestivalPopUpsUI", MajorFestivalGloryModel::GloryPlayer()
                                               ? MajorFestivalAnimationEnum::LevelUpHaveGlory
                                               : MajorFestivalAnimationEnum::LevelUpNoGlory);
}

// --- the cat butler

void Festivals::CatButlerSwitchChanged() {
    // Dropping the old timer first means that switching on twice still leaves a single timer.
    autoMergeCheckTimer = {};
    if (CatButlerSwitch) StartAutoMergeTimer();
}

// The timer fires once, so each run opens the next one. This goes on every 1.5 seconds until the
// timer is cleared.
void Festivals::StartAutoMergeTimer() {
    autoMergeCheckTimer = TimerMgr::OpenOneTimerWithSecond(kAutoMergeSeconds, [] {
        // Restart the timer before merging, so that code called by the merge can stop the timer.
        StartAutoMergeTimer();
        MapMgr::CheckAutoMerge();
    });
}

// The switch is set first because both calls read it, one for the timer and the other for the
// animation.
void Festivals::CatButlerOpenSwitch() {
    CatButlerSwitch = true;
    CatButlerSwitchChanged();
    CatButlerInit();
}

void Festivals::CatButlerCloseSwitch() {
    CatButlerSwitch = false;
    CatButlerSwitchChanged();
    CatButlerInit();
}

// Clears the pause mark too, so a butler paused by a chest's window no longer counts as paused.
// The animation is left as it is.
void Festivals::StopAutoMerge() {
    CatButlerSwitch = OpenChestSwitchState = false;
    autoMergeCheckTimer = {};
}

void Festivals::ClickCatButle(MapObject& butler) {
    UIMgr::ShowUI("CatButlerTriggerUI", Ref(&butler));
}

// Toggles the butler. The sound is played only when it is switched on.
void Festivals::Event_OnCatButlerActivationButtonClickHandler() {
    if (CatButlerSwitch) return CatButlerCloseSwitch();
    CatButlerOpenSwitch();
    SoundMgr::PlayRongyao_Mao();
}

void Festivals::CatButlerInit() {
    const MapObject* butler = MapMgr::GetMapObjectEntityByID(MapObject::catButlerID);
    // Does nothing if the map has no butler or the butler has no skeleton, so it can be called at
    // any time.
    if (butler && butler->objectSkeletonAnimation)
        butler->objectSkeletonAnimation->Play(0, CatButlerSwitch ? "idle2" : "idle", true);
}

namespace {
// Ties the butler's object id to its tap, which opens the switch window and doesn't toggle the
// butler directly.
class CatButler final : public ObjectKind {
public:
    CatButler() : ObjectKind(MapObject::catButlerID) {}

    void Tapped(MapObject& butler) const override { Festivals::ClickCatButle(butler); }
};
// Nothing else in these lines uses this object, but it must exist for its constructor to pass on
// the butler's id.
const CatButler catButler;
}  // namespace
