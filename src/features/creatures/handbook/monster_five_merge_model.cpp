/*
 * Collects the creatures on the home map that are free to merge, groups them by kind, and offers
 * the kinds that fill at least one batch of five. `GetAllCanMergeMonsterData` rebuilds the shared
 * offer list, so it has to run before `CheckShowFiveMergeButton` reads it. `StartOneTypeMerge`
 * works on the list it is given and checks it again, because creatures may have changed since the
 * offer was made.
 */
#include "features/creatures/handbook/monster_five_merge_model.h"

#include <algorithm>

#include "engine/base/ordered_map.h"
#include "engine/scene/pooled_ref.h"
#include "map/creatures/creature_support.h"
#include "map/creatures/monster_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/objects/object_enums.h"

std::vector<FiveMergeData>& MonsterFiveMergeModel::fiveMergDataList() {
    static std::vector<FiveMergeData> offer;
    return offer;
}

void MonsterFiveMergeModel::GetAllCanMergeMonsterData() {
    OrderedMap<int, std::vector<PooledRef<MapObject>>> byId;
    for (MapObject* creature : MonsterMgr::AllMapMonsterList()) {
        if (IsFreeToMerge(*creature)) byId[creature->Id()].emplace_back(creature);
    }
    fiveMergDataList().clear();
    for (auto& [id, creatures] : byId) {
        PutSpareFirst(creatures);
        // Integer division drops the incomplete batch: 13 creatures give 13 / 5 * 5 = 10, and 4
        // give 0. The cut takes the end of the list, where the named ones are.
        creatures.resize(creatures.size() / kGroup * kGroup);
        // Put named creatures first. The list is merged in batches whose results inherit the names, and the last batch
        // may be too small to have a result for each name.
        std::ranges::reverse(creatures);
        if (!creatures.empty()) fiveMergDataList().push_back({std::move(creatures), id});
    }
}

bool MonsterFiveMergeModel::CheckShowFiveMergeButton() {
    const auto& offer = fiveMergDataList();
    return offer.size() > 1 || (offer.size() == 1 && offer.front().willMergeMonsterList.size() > kGroup);
}

void MonsterFiveMergeModel::StartOneTypeMerge(std::span<const PooledRef<MapObject>> allMergeList) {
    std::vector<MapObject*> batch;
    for (std::size_t first = 0; first + kGroup <= allMergeList.size(); first += kGroup) {
        const auto group = allMergeList.subspan(first, kGroup);
        // One missing or busy creature drops its whole group, so the batch stays a multiple of
        // five.
        if (!std::ranges::all_of(group, [](const auto& creature) { return creature && IsFreeToMerge(*creature); }))
            continue;
        for (const auto& creature : group) batch.push_back(creature.Get());
    }
    if (batch.empty()) return;
    CallAway(batch);
    for (MapObject* creature : batch) creature->SwitchStatus(StatusName::MergeAnimationStatus);
    batch.front()->MonsterFiveMerge(batch, TrophyBallMgr::MiddleOfView());
}
