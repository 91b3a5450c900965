/*
 * Keeps the creatures of one house and restores the action points of the tired ones on a single
 * timer. A creature that enters goes through AddSleeper to the house's rules, which start a rest
 * if none runs; when it ends, Response_SleepTimeOver wakes whoever is due and starts the next one.
 * The paths that report fill `requestList`, change the creatures and the timer, and only then
 * send, because the report reads the resulting end time and action points. Loading stores the
 * saved data, puts the creatures inside, wakes those that are due and restarts the timer last.
 */
#include "map/creatures/sleep_house.h"

#include <cmath>

#include "account/analytics/tdga_model.h"
#include "config/rows/map_rows.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/basics/saturated.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/time/date_timer.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "map/board/map_mgr.h"
#include "map/creatures/creature_support.h"
#include "map/creatures/monster_mgr.h"
#include "map/objects/map_object.h"
#include "map/objects/widgets/sleep_slider.h"
#include "map/reports/data_convert.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "storage/map_mode.h"
#include "storage/map_object_game_data.h"
#include "storage/player_profile.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/pools/component_pool.h"
#include "ui/windows/common_object_mgr.h"

namespace {
using Reason = MapObject::QuitBuildingReason;
// Marks that no rest is running. Saved records carry it too, so loading can tell this case from a
// rest that ended long ago.
constexpr std::int64_t kNoRest = -1;
constexpr float kSecondsPerGem = 240;

void LetOut(MapObject& creature, Reason reason) {
    creature.LeaveFor(reason, StatusName::QuitHomeAnimation);
}

/// Returns the first tired creatures of a list, at most this many.
std::vector<MapObject*> FirstTired(const std::vector<MapObject*>& sleepers, std::int64_t most) {
    std::vector<MapObject*> tired;
    for (MapObject* sleeper : sleepers) {
        if (sleeper->IsTired() && std::ssize(tired) < most) tired.push_back(sleeper);
    }
    return tired;
}

void CountFirstSkip() {
    if (PlayerProfile::LoadUseDiamondSkipSleepCount()) return;
    TDGAModel::UserDefineEvent(SelfEvent::FRIST_SKIP_DRAGON_SLEEP_LEVEL, std::to_string(PlayerModel::Data().Level()));
    PlayerProfile::SaveUseDiamondSkipSleepCount(1);
}

/// The houses of the home map. Those on the maps of raids are only scenery.
class House final : public HouseKind {
public:
    House() : HouseKind(MapObject::SleepBuilding_ObjectType) {}

    void Created(MapObject& house) const override { house.InitializeSleepBuildingTableData(); }
    void Tapped(MapObject& house) const override {
        house.Knock();
        house.ClickSleepBuilding();
    }

    void Restore(MapObject& house, const MapObjectGameData& saved) const override {
        house.InitializeSleepBuilding(saved);
    }
    void Save(const MapObject& house, MapObjectGameData& record) const override {
        record.sleep_TimeStamp = house.SleepTimeMillisecond();
        // Creatures still on their way are not saved as sleepers. The list keeps its order in the
        // record and in the message, because that is the order in which they rest.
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

    int RestSeconds(const MapObject& house) const override {
        const int seconds = house.BuildingData() ? house.BuildingData()->time : 0;
        const auto vip = TableDataMgr::GetSingleVIPData(PlayerModel::Data().VipLevel());
        // A VIP level without a row changes nothing. With 600 seconds and a reduction rate of
        // 0.25, a rest lasts 600 - 150 = 450 seconds.
        return seconds - (vip ? Saturated(vip->sleepTimeReduceRate * static_cast<float>(seconds)) : 0);
    }

    void Entered(MapObject& house, const MapObject& creature) const override {
        // The end given here counts only if no rest is running; otherwise the newcomer waits
        // behind the tired ones already inside. This must come before the report, which sends the
        // end time.
        if (creature.IsTired()) house.CheckOpenSleepTimer(TimerMgr::GetMillisecond() + house.GetSleepTimeMillSecond());

        GameProto::Monster_enter_home_event report;
        report.set_timestamp(house.SleepTimeMillisecond());
        *report.mutable_coord() = DataConvert::GetCoord(house.StaticPos());
        if (const auto identity = DataConvert::GetMonsterIdentityData(creature)) *report.add_monster_list() = *identity;
        NetMgr::CacheSend(CmdProto::MonsterEnterHome, report, MapMode::Normol);
        house.CheckTiredOnesRest();
    }

    void ReportWakeUps(MapObject& house, const std::vector<WakeUp>& wakeUps, int diamonds) const override {
        if (wakeUps.empty()) return LogInconsistency("A house has nobody to report");
        GameProto::Monster_exit_home_event report;
        report.set_timestamp(house.SleepTimeMillisecond());
        *report.mutable_coord() = DataConvert::GetCoord(house.StaticPos());
        report.set_diamond_count(static_cast<unsigned>(diamonds));
        for (const auto& [creature, exit] : wakeUps) {
            GameProto::Change_monster_ap& change = *report.add_monster_list();
            if (const auto identity = DataConvert::GetMonsterIdentityData(*creature))
                *change.mutable_identity() = *identity;
            // Read after SleepSucceed has filled the points, so the server gets the new count. For
            // a creature that was merely let out, it is the unchanged one.
            change.set_ap(creature->CurrentAP());
            change.set_flag(exit);
        }
        NetMgr::CacheSend(CmdProto::MonsterExitHome, report, MapMode::Normol);
    }
};
const House houses;
}  // namespace

void HouseKind::Step(MapObject& house) const {
    house.SleepBuildingUpdate();
}

const HouseKind& SleepHouse::Rules() const {
    return dynamic_cast<const HouseKind&>(Self(this).Kind());
}

bool SleepHouse::HousesSleepers() const {
    return dynamic_cast<const HouseKind*>(&Self(this).Kind()) != nullptr;
}

void SleepHouse::InitializeSleepBuildingTableData() {
    sleeper_List.clear();
    buildingData = TableDataMgr::GetSingleBuildingAttributesData(Self(this).Id());
}

int SleepHouse::GetSleepTimeSecond() const {
    return Rules().RestSeconds(Self(this));
}

bool SleepHouse::HasSleepingMonster() const {
    return std::ranges::any_of(sleeperList, &MapObject::IsTired);
}

int SleepHouse::GetNeedSleepCount() const {
    return static_cast<int>(std::ranges::count_if(sleeperList, &MapObject::IsTired) +
                            std::ssize(Rules().TiredOutside(Self(this))));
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
    // The creature must be listed first, because CheckOpenSleepTimer counts the tired sleepers to
    // decide whether a rest has to start.
    TakeInSleeper(creature);
    Rules().Entered(Self(this), creature);
}

void SleepHouse::ClickSleepBuilding() {
    const auto rested = std::find_if(sleeperList.rbegin(), sleeperList.rend(),
                                     [](const MapObject* sleeper) { return sleeper->CurrentAP() > 0; });
    requestList.clear();
    if (rested == sleeperList.rend()) return;
    // Stored before the creature is let out, because leaving changes `sleeperList` and can make
    // the iterator invalid.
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
    requestList = {creatures.begin(), creatures.end()};
    for (const WakeUp& each : requestList) LetOut(*each.creature, Reason::HandbookMerge);
    // Checked after the creatures have left, so only those who remain count. If one of them is
    // tired, the running timer goes on for it, and just the number on the slider changes.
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
    sleepTimeMillisecond = end;
    // The slider reads the remaining time from `sleepTimerID`, so the timer has to be set before
    // the slider is shown.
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
    // At least 1, because a house without table data has a rest of 0 seconds and the next line
    // divides by this number.
    const int seconds = std::max(GetSleepTimeSecond(), 1);
    const float done = 1 - TimerMgr::GetRemainTimeToFloat(sleepTimerID) / static_cast<float>(seconds);
    // With 150 of 600 seconds left, the slider starts at 0.75. The value is clamped because the
    // duration may have become shorter than the time left, for example through a higher VIP level:
    // 600 left of 450 would give a negative value.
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
    sleepTimerID = {};
    // Erases the end time, so a caller that still needs it must copy it first, as
    // Response_SleepTimeOver does.
    sleepTimeMillisecond = kNoRest;
    if (!sleepSlider) return;
    VFXMgr::RemoveMonsterSleepingVFX(self);
    // The slider goes back to a pool. Without this step, its button could still call this house
    // after another house has taken it.
    sleepSlider->Event_OnSkipSleepButtonClick.RemoveOwner(&self);
    MapMgr::sleepSliderPool().RecycleInstance(std::exchange(sleepSlider, nullptr));
}

// Creatures rest one after another, for the same time each: only the next three functions rely on that.

std::vector<MapObject*> SleepHouse::RestedSince(std::int64_t end) const {
    const std::int64_t rest = std::max<std::int64_t>(GetSleepTimeMillSecond(), 1);
    // Call only when `end` has passed: the division rounds toward zero, so an `end` slightly in
    // the future would also give 1. With an end of 100 s, a rest of 60 s and a current time of 230
    // s, the limit is 130 / 60 + 1 = 3, for the rests that ended at 100, 160 and 220 s.
    return FirstTired(sleeperList, (TimerMgr::GetMillisecond() - end) / rest + 1);
}

void SleepHouse::RestNextSleeper(std::int64_t end) {
    // Those in `requestList` must already have their points, or they would count as tired here.
    // After three rests of 60 s, the first ending at 100 s, the next one ends at 100 + 180 = 280
    // s. With an empty list, the saved rest simply goes on until `end`.
    if (HasSleepingMonster()) OpenSleepTimer(end + std::ssize(requestList) * GetSleepTimeMillSecond());
}

int SleepHouse::CalculateSkipSleepTimeGem(int count) const {
    if (!HaveSleepTimer() || count < 1) return 0;
    // The running rest costs only its remaining time, each further one its full length. With 100 s
    // left, rests of 600 s and 3 creatures, that is 1300 s, or about 5.4 times 240, so the price
    // is 6 gems.
    const float seconds =
        TimerMgr::GetRemainTimeToFloat(sleepTimerID) + static_cast<float>(GetSleepTimeSecond() * (count - 1));
    return std::max(Saturated(std::ceil(seconds / kSecondsPerGem)), 0);
}

void SleepHouse::Response_SleepTimeOver(const std::any&) {
    const std::int64_t end = sleepTimeMillisecond;
    CloseSleepTimer();
    std::vector<MapObject*> rested = RestedSince(end);
    // Creatures outside get their points here only when nobody inside is tired, and then all of
    // them at once.
    if (rested.empty()) rested = Rules().TiredOutside(Self(this));
    requestList = {rested.begin(), rested.end()};
    // Leaving shortens `sleeperList`, so the loop runs over the separate `requestList`.
    for (const WakeUp& each : requestList) each.creature->SleepSucceed(Reason::TimeOver, true, false);
    RestNextSleeper(end);
    if (!HaveSleepTimer() && !rested.empty()) Rules().RestsOver();
    RequestServer_RecoverMonsterAP(0);
}

// --- skipping a rest

void SleepHouse::Response_SkipSleepTime() {
    OfferToSkipTime(Self(this));
}

std::vector<MapObject*> SleepHouse::GetSkipTimeRecoverMonsters() const {
    // Wake at least one creature, even if there is no room outside.
    std::vector<MapObject*> woken = FirstTired(sleeperList, std::max(MapMgr::RoomForWalkers(), 1));
    // Those outside are added beyond the limit, as they take up no new room, but they do count in
    // the price.
    std::ranges::copy(Rules().TiredOutside(Self(this)), std::back_inserter(woken));
    return woken;
}

void SleepHouse::RequestServer_SkipSleepTime() {
    const std::vector<MapObject*> woken = GetSkipTimeRecoverMonsters();
    requestList = {woken.begin(), woken.end()};
    // Must be worked out before CloseSleepTimer, since the price is 0 without a running timer. An
    // empty list also costs 0, so nothing has been charged when the early return below is taken.
    const int price = CalculateSkipSleepTimeGem(static_cast<int>(requestList.size()));
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentGem, -price);
    CloseSleepTimer();
    if (requestList.empty()) return LogInconsistency("A rest is skipped and nobody is tired");

    for (const WakeUp& each : requestList) each.creature->SleepSucceed(Reason::SkipTime, true, true);
    // Tired sleepers for whom there was no room begin a full rest now, not at the end of the
    // skipped one.
    CheckOpenSleepTimer(TimerMgr::GetMillisecond() + GetSleepTimeMillSecond());
    RequestServer_RecoverMonsterAP(price);
    CountFirstSkip();
}

// --- reports

void SleepHouse::CheckTiredOnesRest() const {
    if (HasSleepingMonster() && !HaveSleepTimer()) LogInconsistency("A tired creature sleeps and no rest runs");
}

void SleepHouse::RequestServer_RecoverMonsterAP(int diamonds) {
    CheckTiredOnesRest();
    Rules().ReportWakeUps(Self(this), requestList, diamonds);
    CalculateBuildingStatus();
}

// --- loading

void SleepHouse::InitializeSleepBuilding(const MapObjectGameData& data) {
    sleeper_List = data.sleeper_List;
    sleepTimeMillisecondBeforeRecoverAp = data.sleep_TimeStamp;
}

void SleepHouse::InitializeBuildingGameData() {
    MapObject& self = Self(this);
    for (const MonsterIDData& saved : sleeper_List) {
        MapObject* creature = MonsterMgr::GetMonster(saved.only_id);
        if (creature && IsListed(MapMgr::activeMonsterList(), *creature)) creature->PutInside(self);
    }
    for (MapObject* creature : Rules().TiredOutside(self)) creature->PutInside(self);
}

const std::vector<WakeUp>& SleepHouse::GetRecoverMonsters() {
    requestList.clear();
    const std::int64_t end = sleepTimeMillisecondBeforeRecoverAp;
    if (end == kNoRest || TimerMgr::GetMillisecond() < end) return requestList;
    // They are marked to stay inside; the list that is later given to RecoverMonsterAP decides who
    // goes out.
    for (MapObject* sleeper : RestedSince(end)) requestList.push_back({sleeper, false});
    return requestList;
}

// Takes the list by value, because GetRecoverMonsters returns a reference to `requestList` itself,
// and a caller may pass that back. The stored list is needed again in InitializeBuildingTimer.
void SleepHouse::RecoverMonsterAP(std::vector<WakeUp> wakeUps) {
    requestList = std::move(wakeUps);
    for (const auto& [creature, exit] : requestList) creature->SleepSucceed(Reason::OnTheLine, exit, false);
}

void SleepHouse::InitializeBuildingTimer() {
    const std::int64_t end = sleepTimeMillisecondBeforeRecoverAp;
    if (end == kNoRest) return SettleWithoutTimer();

    // Relies on `requestList` still holding the creatures whose rests are over, since its size
    // tells how many rests have passed since `end`.
    RestNextSleeper(end);
    if (!HasSleepingMonster() && TimerMgr::GetMillisecond() < end)
        LogInconsistency("A rest was saved and nobody is tired");
    // Reporting an empty list would be logged as an inconsistency.
    if (!requestList.empty()) RequestServer_RecoverMonsterAP(0);
    CalculateBuildingStatus();
    if (HaveSleepTimer()) {
        Rules().RestGoesOn(Self(this));
    } else {
        Rules().RestsOver();
    }
}

/// Call if no rest was saved. Fills the action points of tired sleepers, which would otherwise sleep for ever.
void SleepHouse::SettleWithoutTimer() {
    if (!HasSleepingMonster()) return;
    // On a slow connection, an outpost is loaded before the server's reply with the end of its rest.
    if (buildingData) LogInconsistency("A tired creature was saved without a rest");
    std::vector<WakeUp> tired;
    // Let out as many as there is room for, because later nothing calls creatures out of an outpost.
    int room = MapMgr::RoomForWalkers();
    // All tired sleepers get their points, but only the first ones leave: with room for 2 and 3
    // tired ones, the flags are true, true and false.
    for (MapObject* sleeper : FirstTired(sleeperList, std::ssize(sleeperList))) tired.push_back({sleeper, room-- > 0});
    RecoverMonsterAP(std::move(tired));
    RequestServer_RecoverMonsterAP(0);
}
