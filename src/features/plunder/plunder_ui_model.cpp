/*
 * Keeps each line-up in two forms, as ids exchanged with the server and as slots that point to
 * creatures, and converts between them. Ids from the server are only stored at first; they become
 * creatures when the home map has loaded. Edits go the other way: they change the slots, and
 * `RefreshLineUpList` writes these back into the id lists and sends them. The editing methods
 * choose their line-up by `uiState`. The daily rewards at the end use none of this state, only the
 * config tables.
 */
#include "features/plunder/plunder_ui_model.h"

#include "account/analytics/tdga_model.h"
#include "config/dm_data_id.h"
#include "config/rows/loot_rows.h"
#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/rows/player_rows.h"
#include "config/rows/row_values.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/basics/saturated.h"
#include "core/player/player_state.h"
#include "engine/base/debug.h"
#include "engine/base/listener.h"
#include "features/creatures/line_up/line_up_slots.h"
#include "features/handbook/handbook_model.h"
#include "features/plunder/plunder_mgr.h"
#include "map/board/map_mgr.h"
#include "map/creatures/monster_mgr.h"
#include "net/net_mgr.h"
#include "net/unknown_id_handler_model.h"
#include "protocol/messages.h"
#include "storage/player_profile.h"
#include "ui/notices/toast.h"
#include "ui/windows/ui_mgr.h"

constinit Event<void()> PlunderUIModel::Event_RedotRefresh;
constinit MonsterType PlunderUIModel::choiceType = MonsterType::None;
constinit IntoBattleSort PlunderUIModel::sort;

namespace {
using Army = google::protobuf::RepeatedPtrField<GameProto::Monster_data>;
constexpr std::size_t kSlots = std::tuple_size_v<PlunderLineUp>;
// Set once the stored sort rule has been read, so that a later reply from the server does not
// replace a rule chosen since.
auto& isSortLoaded = PlayerState<bool>();

const Listener hears{MonsterMgr::Event_RemoveLineUp, &PlunderUIModel::RemoveMonster};

// Replaces both lists and keeps them parallel: the same index means the same slot. Entries beyond
// `kSlots` are dropped, and a shorter message gives shorter lists.
void ReadSlots(const Army& slots, std::vector<int>& onlyIds, std::vector<int>& ids) {
    onlyIds.clear();
    ids.clear();
    for (const GameProto::Monster_data& slot : slots) {
        if (onlyIds.size() == kSlots) break;
        onlyIds.push_back(static_cast<int>(slot.identity().only_id()));
        ids.push_back(static_cast<int>(slot.identity().monster_id()));
        MonsterMgr::ReserveOnlyId(onlyIds.back());
    }
}

// Adds an entry for an empty slot too, because the position in the message is the slot number.
// Creatures 11 and 12 in slots 0 and 2 are sent as 11, 0, 12, and `ReadSlots` puts them back in
// the same places.
void WriteSlots(const PlunderLineUp& lineUp, std::vector<int>& onlyIds, Army& army) {
    onlyIds.clear();
    for (const PlunderLineUpData* creature : lineUp) {
        GameProto::Monster_data& slot = *army.Add();
        auto& identity = *slot.mutable_identity();
        onlyIds.push_back(creature ? creature->monsterOnlyId : 0);
        // The entry keeps its default values, which are read back as id 0.
        if (!creature) continue;
        identity.set_only_id(static_cast<std::uint32_t>(creature->monsterOnlyId));
        identity.set_monster_id(static_cast<std::uint32_t>(creature->objectData->id));
        slot.set_name(creature->monsterName);
    }
}

// The goal is the smaller of the number of slots and the number of creatures. With five slots and
// three creatures, two filled slots give true, but three give false although two slots are still
// empty.
bool CouldBeFuller(const PlunderLineUp& lineUp) {
    return LineUpSlots::CountFilled(lineUp) < std::min(static_cast<int>(kSlots), MonsterMgr::AllMonsterCount());
}

}  // namespace

// --- loading

void PlunderUIModel::FollowMapLoads() {
    // Removed first, because this runs at each reply from the server. Otherwise `OnMapLoaded`
    // would be registered repeatedly and run several times for one load.
    MapMgr::Event_MapInitialzeLoadFinish.Remove(&OnMapLoaded);
    MapMgr::Event_MapInitialzeLoadFinish.Add(&OnMapLoaded);
}

// If `army` is null, the id lists keep their previous contents.
void PlunderUIModel::LoadDataFromServer(const GameProto::Plunder_army_data* army) {
    FollowMapLoads();
    if (army) {
        ReadSlots(army->attack_army(), battleServerData, battleIdServerData);
        ReadSlots(army->defense_army(), defendServerData, defendIdServerData);
    } else {
        Debug::Log("服务器返回数据为Null");
    }
    // `exchange` returns the old flag, so the profile is read only the first time. The assignment
    // replaces the whole object, which also sets its other members to their defaults.
    if (!std::exchange(isSortLoaded, true)) sort = {.sortRule = PlayerProfile::LoadPlunderBattleSort()->sortRule};
}

// Runs after raid maps too, since they raise the same event. The check of the game state keeps the
// line-ups from being looked up on an opponent's map.
void PlunderUIModel::OnMapLoaded() {
    constexpr int kOpponentTooNew = 34700001;
    PlunderMgr::StopEnterFightingAnimation();
    if (!IsIn(GameState::MainSceneMode)) return;
    PrepareAbnormalRestore();
    InitData();
    // Clearing the flag while reading it makes the window open once for each request. The toast
    // depends on the window: if that does not open, its own flag stays set for a later load.
    if (std::exchange(ShowPlunderUI, false)) {
        UIMgr::ShowUI("PlunderUI");
        if (std::exchange(UnknownIDHandlerModel::UnkownMonsterInPlunder, false)) {
            ShowToast(kOpponentTooNew);
        }
    }
}

void PlunderUIModel::InitData() {
    LineUpSlots::FindCreatures(battleServerData, battleLineUpList, BiologicalState::PlunderAttack);
    LineUpSlots::FindCreatures(defendServerData, defensiveLineUpList, BiologicalState::PlunderDefend);
    // Raised last, because the red dots are computed from the slots filled above.
    Event_RedotRefresh();
}

// --- the line-ups

void PlunderUIModel::RefreshLineUpList() {
    GameProto::Plunder_army_data army;
    // These calls also update the id lists, from which `InitData` rebuilds the slots. Without
    // this, the next load of the home map would bring back the old line-ups.
    WriteSlots(battleLineUpList, battleServerData, *army.mutable_attack_army());
    WriteSlots(defensiveLineUpList, defendServerData, *army.mutable_defense_army());
    const int combat = GlobalVariable::GetOwnerLineupCombat(defensiveLineUpList);
    // The handbook bonus is a fraction of the combat value: 1000 with a bonus of 0.1 gives 1000 +
    // 100 = 1100. Only the defence line-up counts.
    const int power = combat + Saturated(HandbookModel::HandbookBonus() * static_cast<float>(combat));
    army.set_defend_power(static_cast<std::uint32_t>(power));
    army.set_handbook_bonus(HandbookModel::SeverBonus());
    if (PlayerProfile::CombatPowerValueSectionChange(power) != -1) {
        TDGAModel::UserDefineEvent(SelfEvent::PLUNDER_COMBAT_POWER_DISTRIBUTION, TextOf(power));
    }
    NetMgr::CacheSend(CmdProto::UpdateArmyInfo, army, MapMode::Normol);
    Event_RedotRefresh();
}

// Changes the slots only. The id lists and the server follow when `RefreshLineUpList` runs.
void PlunderUIModel::RemoveMonster(const PlunderLineUpData& creature) {
    LineUpSlots::TakeOut(battleLineUpList, creature);
    LineUpSlots::TakeOut(defensiveLineUpList, creature);
}

bool PlunderUIModel::ShowBattleRedDot() {
    return CouldBeFuller(battleLineUpList);
}
bool PlunderUIModel::ShowDefensiveRedDot() {
    return CouldBeFuller(defensiveLineUpList);
}
int PlunderUIModel::GetCurrentBattleLineUpMount() {
    return LineUpSlots::CountFilled(battleLineUpList);
}

// --- editing

PlunderLineUp* PlunderUIModel::GetCurrentLineupData() {
    // Pages other than these two edit no line-up, so callers must expect null. `EditedState` has
    // to make the same choice, because its flag is used together with this line-up.
    if (uiState == PlunderUIEnum::PlunderBattleUI) return &battleLineUpList;
    return uiState == PlunderUIEnum::PlunderDefensiveUI ? &defensiveLineUpList : nullptr;
}

BiologicalState PlunderUIModel::EditedState() {
    if (uiState == PlunderUIEnum::PlunderBattleUI) return BiologicalState::PlunderAttack;
    return uiState == PlunderUIEnum::PlunderDefensiveUI ? BiologicalState::PlunderDefend : BiologicalState::None;
}

int PlunderUIModel::GetLineUpMount() {
    const PlunderLineUp* lineUp = GetCurrentLineupData();
    return lineUp ? LineUpSlots::CountFilled(*lineUp) : 0;
}

// Returns -1 both for a full line-up and when none is being edited.
int PlunderUIModel::FindLineUpPostion() {
    const PlunderLineUp* lineUp = GetCurrentLineupData();
    return lineUp ? LineUpSlots::FirstEmpty(*lineUp) : -1;
}

// Clears the creature's flag as well as its slot, since the two must agree. `RemoveMonster` leaves
// the flags alone.
void PlunderUIModel::OnCancelLineUp(PlunderLineUpData& creature) {
    PlunderLineUp* lineUp = GetCurrentLineupData();
    if (!lineUp) return;
    creature.SetState(EditedState(), false);
    LineUpSlots::TakeOut(*lineUp, creature);
}

// The returned reference is to the shared list, which the next call overwrites.
const std::vector<PlunderLineUpData*>& PlunderUIModel::GetMonsterTypeData_Sort() {
    const PlunderLineUp* lineUp = GetCurrentLineupData();
    OperateMonsterList = lineUp ? sort.Candidates(*lineUp, EditedState()) : sort.Filtered();
    return OperateMonsterList;
}

int PlunderUIModel::SortAttackMonster(const PlunderLineUpData& a, const PlunderLineUpData& b) {
    return sort.Compare(a, b, BiologicalState::PlunderAttack);
}
int PlunderUIModel::SortDefendMonster(const PlunderLineUpData& a, const PlunderLineUpData& b) {
    return sort.Compare(a, b, BiologicalState::PlunderDefend);
}

// --- rewards for the day's wins

std::vector<int> PlunderUIModel::GetPlunderStageCount() {
    std::vector<int> wins;
    for (const auto& row : TableDataMgr::GetAllPlunderRewardDatas()) wins.push_back(row->num);
    return wins;
}

// Draws the items anew in each call, so two calls for the same stage can differ. An unknown stage
// gives an empty reward.
OrderedMap<int, int> PlunderUIModel::GetPlunderStageReward(int stage) {
    // Only the first amount of a list counts. An empty list means 0, which adds no entry.
    const auto firstOf = [](const RowList<int>& amounts) { return amounts.empty() ? 0 : amounts[0]; };
    OrderedMap<int, int> reward;
    const auto row = TableDataMgr::GetSinglePlunderRewardData(stage);
    if (!row) return reward;
    if (const int gems = firstOf(row->gem)) reward[static_cast<int>(DMDataID::Gem)] = gems;
    // A draw that yields nothing is used up all the same. Equal items add up: three draws of items
    // 7, 9 and 7 give two of item 7 and one of item 9.
    for (int draws = firstOf(row->itemNum); row->ItemList && draws > 0; --draws) {
        if (const auto item = row->ItemList->GetOutputResult()) ++reward[item->id];
    }
    const int material = firstOf(row->evolvingGem);
    if (material != 0) reward[static_cast<int>(DMDataID::EvolutionaryMaterial)] = material;
    TDGAModel::UserDefineEvent(SelfEvent::EVOLUTIONARYSYSTEM_GET_EVOLOV_MAT,
                               Format("来自每日掠夺奖励 count = {0}", material));
    return reward;
}
