#include "features/plunder/plunder_ui_model.h"

#include "protocol/messages.h"

constinit PlunderUIEnum PlunderUIModel::uiState = PlunderUIEnum::PlunderMainUI;
constinit std::vector<int> PlunderUIModel::battleServerData, PlunderUIModel::battleIdServerData,
    PlunderUIModel::defendServerData, PlunderUIModel::defendIdServerData;

static void ReadSlots(const auto& slots, std::vector<int>& onlyIds, std::vector<int>& ids) {
    onlyIds.clear();
    ids.clear();
    for (const GameProto::Monster_data& slot : slots) {
        onlyIds.push_back(static_cast<int>(slot.identity().only_id()));
        ids.push_back(static_cast<int>(slot.identity().monster_id()));
    }
}

void PlunderUIModel::LoadDataFromServer(const GameProto::Plunder_army_data& army) {
    ReadSlots(army.attack_army(), battleServerData, battleIdServerData);
    ReadSlots(army.defense_army(), defendServerData, defendIdServerData);
}

void PlunderUIModel::LoadCacheRewardData() {}                    // STUB
void PlunderUIModel::RemoveMonster(const PlunderLineUpData&) {}  // STUB
