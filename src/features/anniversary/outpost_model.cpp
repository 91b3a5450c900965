/*
 * Holds an editable copy of one outpost's line-up. SetOutpostMapObject copies the seats and unlock
 * flags, the candidate list and the seat functions work with that copy, and
 * SaveLineUpDataToMapObject hands it to the outpost and waits for the answer behind masks and a
 * timer. The InOutpost marks sit on shared creature records, so they can differ from the real
 * line-up until RevertUpDataToMapObject puts them right. An outpost has to be set first; saving
 * without one just runs the callback.
 */
#include "features/anniversary/outpost_model.h"

#include <algorithm>

#include "config/rows/monster_rows.h"
#include "config/rows/row_values.h"
#include "core/app/const_value_mgr.h"
#include "core/app/login_state.h"
#include "core/app/map_scene_mgr.h"
#include "core/time/owned_timer.h"
#include "core/time/timer_mgr.h"
#include "engine/scene/pooled_ref.h"
#include "features/anniversary/outpost.h"
#include "map/creatures/monster_mgr.h"
#include "map/creatures/plunder_line_up_data.h"
#include "map/objects/map_object.h"
#include "map/saves/base_camp_model.h"
#include "net/net_mgr.h"

constinit MonsterType OutpostModel::choiceType = MonsterType::None;
constinit std::array<PlunderLineUpData*, OutpostModel::kSeats> OutpostModel::lineUpList{};
constinit std::array<bool, OutpostModel::kSeats> OutpostModel::unlockList{};

namespace {

struct Editing {
    PooledRef<MapObject> outpostMapObject;
    std::vector<PlunderLineUpData*> operateMonsterList;
    OwnedTimer changeLineUpDataTimer;
    Ref<SceneObject> fullScreenMask;
};

Editing& State() {
    static auto* state = new Editing;
    return *state;
}

void MarkAsStationed(const PlunderLineUp& seats, bool isStationed) {
    for (PlunderLineUpData* creature : seats) {
        if (creature) creature->SetState(BiologicalState::InOutpost, isStationed);
    }
}

bool MustRestAtHome(const PlunderLineUpData* creature) {
    return creature->HasState(BiologicalState::InBaseCampHome) &&
           BaseCampModel::GetMonsterAP(creature->monsterOnlyId) == 0;
}

void GiveUpSaving(const std::any&) {
    OutpostModel::ResetSaveTimeout();
    LoginState::TryChangeStatus(DisconnectStatus::BeforeLogin);
    NetMgr::CloseConnect(Format("周年庆派遣超时{0}秒", OutpostModel::CHANGE_LINE_UP_TIME_OUT));
}

}  // namespace

int OutpostModel::UNLOCK_PRICE(int seat) {
    constexpr int kPriceRows[kSeats] = {0, 0, 0, ConstValues::AnniversaryBuyFourthFieldDiamond,
                                        ConstValues::AnniversaryBuyFifthFieldDiamond};
    // Seats count from 0, so seat 3 takes the price row of the fourth field. The early return also
    // keeps the index inside the table.
    if (seat < Outpost::STATION_INIT_UNLOCK_COUNT || seat >= kSeats) return 0;
    return ConstValueMgr::ValueOf(kPriceRows[seat]);
}

void OutpostModel::SetOutpostMapObject(MapObject* outpost) {
    State().outpostMapObject = outpost;
    lineUpList = outpost ? Outpost::Of(*outpost).lineUpList : PlunderLineUp{};
    // Without an outpost the line-up becomes empty, but the unlock flags keep their last values.
    if (outpost) unlockList = Outpost::Of(*outpost).unlockList;
}

MapObject* OutpostModel::OutpostMapObject() {
    return State().outpostMapObject.Get();
}

Point OutpostModel::Coord() {
    return State().outpostMapObject->StaticPos();
}

// --- the candidates

const std::vector<PlunderLineUpData*>& OutpostModel::GetMonsterTypeData(MonsterType type) {
    choiceType = type;
    // The assignment fills a list of our own, so the filters below do not touch the manager's. The
    // next call overwrites the returned list.
    auto& list = OperateMonsterList() = MonsterMgr::AllMonsterLineUpList();
    std::erase_if(list, [type](const PlunderLineUpData* creature) {
        // Creatures in the edited line-up pass the filter whatever their type, so the player can
        // still take them out.
        return type != MonsterType::None && creature->MonsterType() != type &&
               std::ranges::count(lineUpList, creature) == 0;
    });
    std::erase_if(list, MustRestAtHome);
    std::ranges::stable_sort(list, [](const auto* a, const auto* b) { return SortAttackMonster(*a, *b) < 0; });
    return list;
}

std::vector<PlunderLineUpData*>& OutpostModel::OperateMonsterList() {
    return State().operateMonsterList;
}

// Compares pairs of state and strength, with state 0 for creatures outside outposts. Of two such
// creatures with strengths 300 and 500, (0, 500) is greater, so the second comes first and the
// result is 1. Missing table data counts as strength 0.
int OutpostModel::SortAttackMonster(const PlunderLineUpData& a, const PlunderLineUpData& b) {
    const auto rank = [](const PlunderLineUpData& creature) {
        const int key = creature.HasState(BiologicalState::InOutpost) ? static_cast<int>(creature.lineUpState) : 0;
        return std::pair(key, creature.monsterData ? creature.monsterData->fightingValue : 0);
    };
    if (rank(a) == rank(b)) return 0;
    return rank(a) > rank(b) ? -1 : 1;
}

// --- the seats

int OutpostModel::GetLineUpMount() {
    return kSeats - static_cast<int>(std::ranges::count(lineUpList, nullptr));
}

int OutpostModel::FindLineUpPostion() {
    for (int seat = 0; seat < kSeats; ++seat) {
        if (unlockList[seat] && !lineUpList[seat]) return seat;
    }
    return -1;
}

void OutpostModel::SetLineUpMonster(int seat, PlunderLineUpData& creature) {
    lineUpList.at(seat) = &creature;
}

void OutpostModel::OnCancelLineUp(PlunderLineUpData& creature) {
    creature.SetState(BiologicalState::InOutpost, false);
    std::ranges::replace(lineUpList, &creature, nullptr);
}

void OutpostModel::UnlockSlot(int seat) {
    unlockList.at(seat) = true;
    // Both copies need the flag: the editor looks for free seats in its own list, while the
    // outpost skips locked seats when it saves.
    if (const MapObject* outpost = OutpostMapObject()) Outpost::Of(*outpost).unlockList.at(seat) = true;
}

// --- saving

void OutpostModel::SaveLineUpDataToMapObject(std::function<void()> callback, SceneObject& mask) {
    const MapObject* outpost = OutpostMapObject();
    if (!outpost) return callback();
    ResetSaveTimeout();
    State().fullScreenMask = &mask;
    mask.SetActive(true);
    // Show the common mask too: it lets `BookingQueue` show a waiting sign if the answer takes long.
    MapSceneMgr::ShowFullSceneMask();
    State().changeLineUpDataTimer = TimerMgr::OpenOneTimerWithSecond(CHANGE_LINE_UP_TIME_OUT, &GiveUpSaving);
    // The masks and the timer must be set up before this call, because the outpost runs the
    // callback at once if nothing has changed or another request is waiting.
    Outpost::Of(*outpost).UpdateLineUpData(lineUpList, [callback] {
        // Mark the creatures that are really in the outpost now: the server may have refused the change.
        RevertUpDataToMapObject();
        callback();
        ResetSaveTimeout();
    });
}

bool OutpostModel::IsSaving() {
    return TimerMgr::IsTimerOpen(State().changeLineUpDataTimer);
}

void OutpostModel::RevertUpDataToMapObject() {
    const MapObject* outpost = OutpostMapObject();
    if (!outpost) return;
    // Clear first, then mark: a creature in both line-ups has to end up marked.
    MarkAsStationed(lineUpList, false);
    MarkAsStationed(Outpost::Of(*outpost).lineUpList, true);
}

void OutpostModel::ResetSaveTimeout() {
    // The mask's active flag tells whether the common mask was shown too, so a second call does
    // not close it twice.
    if (State().fullScreenMask && State().fullScreenMask->IsActive()) {
        State().fullScreenMask->SetActive(false);
        MapSceneMgr::CloseFullSceneMask();
    }
    State().changeLineUpDataTimer = {};
}
