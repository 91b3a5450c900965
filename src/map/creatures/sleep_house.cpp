#include "map/creatures/sleep_house.h"

#include <cmath>

#include "account/analytics/tdga_model.h"
#include "config/rows/map_rows.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/is_in.h"
#include "core/basics/saturated.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/unanswered/reserved.h"
#include "core/time/date_timer.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/scene/pooled_ref.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/creatures/creature_support.h"
#include "map/creatures/monster_mgr.h"
#include "map/objects/map_object.h"
#include "map/objects/widgets/sleep_slider.h"
#include "map/reports/data_convert.h"
#include "net/net_mgr.h"
#include "net/reports/held_reports.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "storage/map_mode.h"
#include "storage/map_object_game_data.h"
#include "storage/player_profile.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/pools/component_pool.h"
#include "ui/windows/common_object_mgr.h"

namespace {
using Reason = MapObject::QuitBuildingReason;
constexpr std::int64_t kNoRest = -1;
constexpr float kSecondsPerGem = 240;
constexpr TutorialSection kSkipGuide = TutorialSection::AnniversarySkip;
constexpr int kSkipGuideWindowStep = 30010;

void LetOut(MapObject& creature, Reason reason) {
    creature.LeaveFor(reason, StatusName::QuitHomeAnimation);
}

void EndSkipGuide() {
    if (IsIn(GameState::AnniversaryScene) && GuideProgress::IsTutorialUnlockAndNotComplete(kSkipGuide)) {
        GuideProgress::CompleteSection(kSkipGuide, true);
    }
}

void BeginSkipGuide(const MapObject& outpost) {
    if (!IsIn(GameState::AnniversaryScene) || !GuideProgress::IsTutorialLockAndNotComplete(kSkipGuide)) return;
    GuideProgress::UnLockTutorial(kSkipGuide);
    if (auto* camera = CameraGestureMgr::Instance()) camera->MoveCameraInstant(outpost.Object().Position());
}

void CountFirstSkip() {
    if (PlayerProfile::LoadUseDiamondSkipSleepCount()) return;
    TDGAModel::UserDefineEvent(SelfEvent::FRIST_SKIP_DRAGON_SLEEP_LEVEL, std::to_string(PlayerModel::Data().Level()));
    PlayerProfile::SaveUseDiamondSkipSleepCount(1);
}

class House final : public ObjectKindWithState {
public:
    House() : ObjectKindWithState(MapObject::SleepBuilding_ObjectType) {}

    void Created(MapObject& house) const override { house.InitializeSleepBuildingTableData(); }
    void Tapped(MapObject& house) const override {
        house.Knock();
        house.ClickSleepBuilding();
    }
    bool HasSteps() const override { return true; }
    void Step(MapObject& house) const override { house.SleepBuildingUpdate(); }

    void Restore(MapObject& house, const MapObjectGameData& saved) const override {
        house.InitializeSleepBuilding(saved);
    }
    void Save(const MapObject& house, MapObjectGameData& record) const override {
        record.sleep_TimeStamp = house.SleepTimeMillisecond();
        for (const MapObject* sleeper : house.SleeperList())
            record.sleeper_List.push_back(DataConvert::GetMonsterIDData(*sleeper));
    }
    void PutAway(MapObject& house) const override { house.ClearAllSleeper(); }

    void Report(const MapObjectGameData& record, GameProto::Map_object_data& message) const override {
        GameProto::Resting_building_data& data = *message.mutable_building_data();
        data.set_timestamp(record.sleep_TimeStamp);
        for (const MonsterIDData& sleeper : record.sleeper_List) {
            GameProto::Monster_identity_data& identity = *data.add_monster_list();
            identity.set_monster_id(sleeper.id);
            identity.set_only_id(sleeper.only_id);
        }
    }
    void Read(const GameProto::Map_object_data& message, MapObjectGameData& record) const override {
        record.sleep_TimeStamp = message.building_data().timestamp();
        for (const auto& sleeper : message.building_data().monster_list())
            record.sleeper_List.push_back(DataConvert::GetMonsterIDData(sleeper));
    }
};
const House houses;
}  // namespace

void SleepHouse::InitializeSleepBuildingTableData() {
    sleeper_List.clear();
    buildingData = TableDataMgr::GetSingleBuildingAttributesData(Self(this).Id());
}

int SleepHouse::GetSleepTimeSecond() const {
    if (!IsIn(GameState::MainSceneMode)) return Outpost::OUTPOST_RESET_TIME;
    const int seconds = buildingData ? buildingData->time : 0;
    const auto vip = TableDataMgr::GetSingleVIPData(PlayerModel::Data().VipLevel());
    return seconds - (vip ? Saturated(vip->sleepTimeReduceRate * static_cast<float>(seconds)) : 0);
}

bool SleepHouse::HasSleepingMonster() const {
    return std::ranges::any_of(sleeperList, &MapObject::IsTired);
}

/// Returns the outpost's tired creatures that are still outside. A rest in the outpost restores their action points
/// too.
std::vector<MapObject*> SleepHouse::TiredStationedOutside() const {
    std::vector<MapObject*> tired;
    if (!IsIn(GameState::AnniversaryScene)) return tired;
    std::ranges::copy_if(MonsterMgr::AllMapMonsterList(), std::back_inserter(tired), [&](const MapObject* creature) {
        return creature->CurrentStatusName() != StatusName::Sleeping && creature->IsTired() &&
               Self(this).ContainsMonster(creature->MonsterOnlyId());
    });
    return tired;
}

int SleepHouse::GetNeedSleepCount() const {
    return static_cast<int>(std::ranges::count_if(sleeperList, &MapObject::IsTired) +
                            std::ssize(TiredStationedOutside()));
}

// --- coming and going

void SleepHouse::CalculateBuildingStatus() {
    Self(this).SwitchItemStatus(!sleeperList.empty()       ? ItemStatus::SleepBuildingWorking
                                : !moveToSleepList.empty() ? ItemStatus::SleepTarget
                                                           : ItemStatus::None);
}

void SleepHouse::IncreaseSleeper(MapObject& creature) {
    moveToSleepList.push_back(&creature);
    CalculateBuildingStatus();
}

void SleepHouse::TakeInSleeper(MapObject& creature) {
    sleeperList.push_back(&creature);
    CalculateBuildingStatus();
}

void SleepHouse::RemoveSleeper(MapObject& creature) {
    if (!Unlist(moveToSleepList, creature) && !Unlist(sleeperList, creature)) {
        Debug::LogErrorFormat("Creature {0} is not listed at the house that it leaves", creature.MonsterOnlyId());
    }
    CalculateBuildingStatus();
}

void SleepHouse::AddSleeper(MapObject& creature) {
    TakeInSleeper(creature);
    if (!IsIn(GameState::MainSceneMode)) return;
    if (creature.IsTired()) CheckOpenSleepTimer(TimerMgr::GetMillisecond() + GetSleepTimeMillSecond());

    GameProto::Monster_enter_home_event report;
    report.set_timestamp(sleepTimeMillisecond);
    *report.mutable_coord() = DataConvert::GetCoord(Self(this).StaticPos());
    if (const auto identity = DataConvert::GetMonsterIdentityData(creature)) *report.add_monster_list() = *identity;
    NetMgr::CacheSend(CmdProto::MonsterEnterHome, report, MapMode::Normol);
    CheckTiredOnesRest();
}

void SleepHouse::ClickSleepBuilding() {
    const auto rested = std::find_if(sleeperList.rbegin(), sleeperList.rend(),
                                     [](const MapObject* sleeper) { return sleeper->CurrentAP() > 0; });
    requestList.clear();
    if (rested == sleeperList.rend()) return;
    requestList.push_back({*rested});
    LetOut(**rested, Reason::ClickBuilding);
    Self(this).Event_ValidClick(Self(this));
    RequestServer_RecoverMonsterAP(0);
}

void SleepHouse::ExitOneMonsterFromHome(MapObject& creature) {
    requestList = {{&creature}};
    LetOut(creature, Reason::ControlLimit);
    RequestServer_RecoverMonsterAP(0);
}

void SleepHouse::RemoveSleeperForMerge(std::span<MapObject* const> creatures) {
    requestList.clear();
    for (MapObject* creature : creatures) requestList.push_back({creature});
    for (const WakeUp& each : requestList) LetOut(*each.creature, Reason::HandbookMerge);
    if (!HasSleepingMonster()) {
        CloseSleepTimer();
    } else if (sleepSlider) {
        sleepSlider->RefreshCount(GetNeedSleepCount());
    }
    RequestServer_RecoverMonsterAP(0);
}

void SleepHouse::ClearAllSleeper() {
    const auto sendAway = [](StatusName state) {
        return [state](MapObject& creature) { creature.LeaveFor(Reason::RecycleBuilding, state); };
    };
    SendAllAway(moveToSleepList, sendAway(StatusName::Idle));
    SendAllAway(sleeperList, sendAway(MapMgr::isMapClearing ? StatusName::Idle : StatusName::QuitHomeAnimation));
    CloseSleepTimer();
    CalculateBuildingStatus();
    // Clear the saved data as well, because this object may be reused for another house.
    sleeper_List.clear();
    sleepTimeMillisecondBeforeRecoverAp = kNoRest;
    requestList.clear();
}

// --- resting

bool SleepHouse::HaveSleepTimer() const {
    return TimerMgr::IsTimerOpen(sleepTimerID);
}

void SleepHouse::OpenSleepTimer(std::int64_t end) {
    TimerMgr::CloseOneTimer(sleepTimerID);
    sleepTimeMillisecond = end;
    sleepTimerID = OpenOneTimerUntilMillisecond(end, {&Self(this), [this] { Response_SleepTimeOver(); }});
    ShowSleepSlider();
}

void SleepHouse::ShowSleepSlider() {
    MapObject& self = Self(this);
    if (!sleepSlider) {
        sleepSlider = MapMgr::sleepSliderPool().GetInstance();
        PlaceWidget(sleepSlider->Object(), CommonObjectMgr::SleepSliderParent(), self.HpPosition());
        sleepSlider->Event_OnSkipSleepButtonClick.Add(&self, &SleepHouse::Response_SkipSleepTime);
        VFXMgr::PlayMonsterSleepingVFX(self, sleepSlider->Object());
        self.JoinSteps();
    }
    const int seconds = std::max(GetSleepTimeSecond(), 1);
    const float done = 1 - TimerMgr::GetRemainTimeToFloat(sleepTimerID) / static_cast<float>(seconds);
    sleepSlider->Initialize(sleepTimerID, seconds, Clamp01(done), GetNeedSleepCount());
}

void SleepHouse::SleepBuildingUpdate() {
    if (sleepSlider) sleepSlider->Object().SetPosition(Self(this).HpPosition());
}

void SleepHouse::CheckOpenSleepTimer(std::int64_t end) {
    if (!HaveSleepTimer()) {
        // The player may have skipped the rest before the reply with its end came.
        if (GetNeedSleepCount() > 0) OpenSleepTimer(end);
        return;
    }
    if (sleepSlider) sleepSlider->RefreshCount(GetNeedSleepCount());
}

void SleepHouse::CloseSleepTimer() {
    MapObject& self = Self(this);
    TimerMgr::CloseOneTimer(std::exchange(sleepTimerID, -1));
    sleepTimeMillisecond = kNoRest;
    if (!sleepSlider) return;
    VFXMgr::RemoveMonsterSleepingVFX(self);
    sleepSlider->Event_OnSkipSleepButtonClick.RemoveOwner(&self);
    MapMgr::sleepSliderPool().RecycleInstance(std::exchange(sleepSlider, nullptr));
}

std::vector<MapObject*> SleepHouse::RestedSince(std::int64_t end) const {
    const std::int64_t now = TimerMgr::GetMillisecond();
    const std::int64_t rests = (now - end) / std::max<std::int64_t>(GetSleepTimeMillSecond(), 1) + 1;
    std::vector<MapObject*> rested;
    for (MapObject* sleeper : sleeperList) {
        if (sleeper->IsTired() && std::ssize(rested) < rests) rested.push_back(sleeper);
    }
    return rested;
}

void SleepHouse::RestNextSleeper(std::int64_t start) {
    if (HasSleepingMonster()) OpenSleepTimer(start + GetSleepTimeMillSecond());
}

void SleepHouse::Response_SleepTimeOver(const std::any&) {
    requestList.clear();
    const std::int64_t end = sleepTimeMillisecond;
    CloseSleepTimer();
    for (MapObject* creature : RestedSince(end)) requestList.push_back({creature});
    if (requestList.empty()) {
        for (MapObject* creature : TiredStationedOutside()) requestList.push_back({creature});
    }
    // The server sets an outpost's timer, so the timer may end when no creature is tired.
    if (requestList.empty() && IsIn(GameState::AnniversaryScene)) return;
    if (requestList.empty()) return LogInconsistency("A rest has ended and nobody is tired");

    for (const WakeUp& each : requestList) each.creature->SleepSucceed(Reason::TimeOver, true, false);
    // The next rest began when the last of these ended, which may be long ago if the game was in the background.
    RestNextSleeper(end + (std::ssize(requestList) - 1) * GetSleepTimeMillSecond());
    if (!HaveSleepTimer()) EndSkipGuide();
    RequestServer_RecoverMonsterAP(0);
}

// --- skipping a rest

void SleepHouse::Response_SkipSleepTime() {
    OfferToSkipTime(Self(this));
    if (GuideProgress::IsTutorialUnlockAndNotComplete(kSkipGuide) && IsIn(GameState::AnniversaryScene))
        GuideProgress::NextStep(kSkipGuide, kSkipGuideWindowStep);
}

std::vector<MapObject*> SleepHouse::GetSkipTimeRecoverMonsters() const {
    std::vector<MapObject*> woken;
    if (!IsIn(GameState::MainSceneMode)) {
        woken = sleeperList;
        std::ranges::copy(TiredStationedOutside(), std::back_inserter(woken));
        return woken;
    }
    // Wake at least one creature, even if there is no room outside.
    const auto room =
        std::max<std::ptrdiff_t>(PlayerModel::MonsterLimit() - std::ssize(MapMgr::activeMonsterList()), 1);
    for (MapObject* sleeper : sleeperList) {
        if (sleeper->IsTired() && std::ssize(woken) < room) woken.push_back(sleeper);
    }
    return woken;
}

int SleepHouse::CalculateSkipSleepTimeGem(int count) const {
    if (!HaveSleepTimer() || count < 1) return 0;
    const float seconds =
        TimerMgr::GetRemainTimeToFloat(sleepTimerID) + static_cast<float>(GetSleepTimeSecond() * (count - 1));
    return std::max(Saturated(std::ceil(seconds / kSecondsPerGem)), 0);
}

void SleepHouse::RequestServer_SkipSleepTime() {
    requestList.clear();
    for (MapObject* creature : GetSkipTimeRecoverMonsters()) requestList.push_back({creature});
    const int price = CalculateSkipSleepTimeGem(static_cast<int>(requestList.size()));
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentGem, -price);
    CloseSleepTimer();
    if (requestList.empty()) return LogInconsistency("A rest is skipped and nobody is tired");

    for (const WakeUp& each : requestList) each.creature->SleepSucceed(Reason::SkipTime, true, true);
    RestNextSleeper(TimerMgr::GetMillisecond());
    RequestServer_RecoverMonsterAP(price);
    CountFirstSkip();
}

// --- reports

void SleepHouse::CheckTiredOnesRest() const {
    if (HasSleepingMonster() && !HaveSleepTimer()) LogInconsistency("A tired creature sleeps and no rest runs");
}

void SleepHouse::RequestServer_RecoverMonsterAP(int diamonds) {
    CheckTiredOnesRest();
    if (requestList.empty()) return LogInconsistency("A house has nobody to report");
    if (IsIn(GameState::MainSceneMode)) {
        ReportOnHomeMap(diamonds);
    } else {
        ReportOnAnniversaryMap(diamonds);
    }
    CalculateBuildingStatus();
}

void SleepHouse::ReportOnHomeMap(int diamonds) const {
    GameProto::Monster_exit_home_event report;
    report.set_timestamp(sleepTimeMillisecond);
    *report.mutable_coord() = DataConvert::GetCoord(Self(this).StaticPos());
    report.set_diamond_count(static_cast<unsigned>(diamonds));
    for (const auto& [creature, exit] : requestList) {
        GameProto::Change_monster_ap& change = *report.add_monster_list();
        if (const auto identity = DataConvert::GetMonsterIdentityData(*creature))
            *change.mutable_identity() = *identity;
        change.set_ap(creature->CurrentAP());
        change.set_flag(exit);
    }
    NetMgr::CacheSend(CmdProto::MonsterExitHome, report, MapMode::Normol);
}

void SleepHouse::ReportOnAnniversaryMap(int diamonds) {
    const GameProto::Coord cell = DataConvert::GetCoord(Self(this).StaticPos());
    if (diamonds >= 1) {
        GameProto::Anniversary_skip_rest_time_event skip;
        *skip.mutable_coord() = cell;
        skip.set_diamond(static_cast<unsigned>(diamonds));
        const auto price = std::make_shared<Reserved>(DMDataID::Gem, diamonds, true);
        const auto skipped = [price](const auto& answer) {
            price->Release();
            RequestSkipAnniversaryMonsterAPFinish(answer.msgID, answer.reply, answer.isSucceed);
        };
        Ask(CmdProto::AnniversaryCmdSkipRestTime, skip, skipped);
        return;
    }
    GameProto::Anniversary_monster_restore_ap_event rested;
    *rested.mutable_building_coord() = cell;
    for (const WakeUp& each : requestList)
        rested.add_only_id_list(static_cast<unsigned>(each.creature->MonsterOnlyId()));
    const auto restored = [outpost = PooledRef(&Self(this))](const auto& answer) {
        if (outpost) outpost->RequestRestoreAnniversaryMonsterAPFinish(answer.msgID, answer.reply, answer.isSucceed);
    };
    HeldReports::Join([=] { Ask(CmdProto::AnniversaryCmdMonsterRestoreAp, rested, restored); });
}

void SleepHouse::RequestRestoreAnniversaryMonsterAPFinish(int, const Reply& response, bool isSucceed) {
    if (!isSucceed) return;
    const auto seconds = response.As<GameProto::Anniversary_monster_restore_ap_response>().building_finish_time();
    // Start the timer again if creatures are still tired, or they would sleep for ever.
    if (seconds != 0) CheckOpenSleepTimer(static_cast<std::int64_t>(seconds * 1000));
}

// --- loading

void SleepHouse::InitializeSleepBuilding(const MapObjectGameData& data) {
    sleeper_List = data.sleeper_List;
    sleepTimeMillisecondBeforeRecoverAp = data.sleep_TimeStamp;
}

void SleepHouse::InitializeBuildingGameData() {
    MapObject& self = Self(this);
    const auto outside = [](int onlyId) {
        MapObject* creature = MonsterMgr::GetMonster(onlyId);
        return creature && IsListed(MapMgr::activeMonsterList(), *creature) ? creature : nullptr;
    };
    for (const MonsterIDData& saved : sleeper_List) {
        if (MapObject* creature = outside(saved.only_id)) creature->PutInside(self);
    }
    for (const int onlyId : self.stationedList) {
        MapObject* creature = onlyId != 0 ? outside(onlyId) : nullptr;
        if (creature && creature->AnniversaryAP() < 1) creature->PutInside(self);
    }
}

const std::vector<WakeUp>& SleepHouse::GetRecoverMonsters() {
    requestList.clear();
    const std::int64_t end = sleepTimeMillisecondBeforeRecoverAp;
    if (end == kNoRest || TimerMgr::GetMillisecond() < end) return requestList;
    for (MapObject* sleeper : RestedSince(end)) requestList.push_back({sleeper, !IsIn(GameState::MainSceneMode)});
    return requestList;
}

void SleepHouse::RecoverMonsterAP(std::vector<WakeUp> wakeUps) {
    requestList = std::move(wakeUps);
    for (const auto& [creature, exit] : requestList) creature->SleepSucceed(Reason::OnTheLine, exit, false);
}

void SleepHouse::InitializeBuildingTimer() {
    const std::int64_t end = sleepTimeMillisecondBeforeRecoverAp;
    if (end == kNoRest) return SettleWithoutTimer();

    if (HasSleepingMonster()) {
        OpenSleepTimer(end + std::ssize(requestList) * GetSleepTimeMillSecond());
    } else if (TimerMgr::GetMillisecond() < end) {
        LogInconsistency("A rest was saved and nobody is tired");
    }
    if (!requestList.empty()) RequestServer_RecoverMonsterAP(0);
    CalculateBuildingStatus();
    if (HaveSleepTimer()) {
        BeginSkipGuide(Self(this));
    } else {
        EndSkipGuide();
    }
}

/// Call if no rest was saved. Fills the action points of tired sleepers, which would otherwise sleep for ever.
void SleepHouse::SettleWithoutTimer() {
    if (!HasSleepingMonster()) return;
    LogInconsistency("A tired creature was saved without a rest");
    std::vector<WakeUp> tired;
    for (MapObject* sleeper : sleeperList) {
        if (sleeper->IsTired()) tired.push_back({sleeper, false});
    }
    RecoverMonsterAP(std::move(tired));
    RequestServer_RecoverMonsterAP(0);
}
