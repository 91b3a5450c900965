/*
 * Keeps lists of the objects that can merge, and merges them in groups of five wherever they lie.
 * `CheckAutoMerge` filters each list with `IsCandidate` and hands every full group to
 * `OneAutoMerge`, which starts gathering its objects. The merge itself follows in
 * `AutoGenerateObject`, once the gathering finishes. The lists hold plain pointers, so an object
 * must be removed from them before it is destroyed.
 */
#include "map/merge/board_auto_merge.h"

#include "config/rows/map_rows.h"
#include "map/board/map_mgr.h"
#include "map/merge/merge_gathering.h"
#include "map/merge/merge_mgr.h"
#include "map/merge/merge_pass.h"
#include "map/objects/map_object.h"
#include "protocol/messages.h"

namespace {
constexpr std::size_t kGroupSize = 5;

bool IsCandidate(const MapObject& object) {
    if (object.CurrentStatusName() != StatusName::Idle || object.CurrentMergeState() != MergeState::CanMerge) {
        return false;
    }
    if (!object.IsPurified() || !object.IsCanBeSelected() || object.IsSyntheticStone()) return false;
    // Objects that start locked merge only until they are bought.
    return object.BasicData()->initLock ? object.MapObjectStatus() != GameProto::MAP_OBJECT_STATUS_NORMAl
                                        : object.MapObjectStatus() != GameProto::MAP_OBJECT_STATUS_LOCK;
}
}  // namespace

OrderedMap<int, OrderedMap<int, std::vector<MapObject*>>>& BoardAutoMerge::willAutoMergeDic() {
    // Never deleted, so objects that go away while the program ends can still use the lists.
    static auto* lists = new OrderedMap<int, OrderedMap<int, std::vector<MapObject*>>>;
    return *lists;
}

void BoardAutoMerge::AddAutoMergeEntity(MapObject& mapobject) {
    if (!mapobject.BasicData() || !mapobject.BasicData()->canMerge) return;
    willAutoMergeDic()[mapobject.ObjectType()][mapobject.Id()].push_back(&mapobject);
}

// Looks under the object's current type and id, so call it before either of them changes. Objects
// that are not listed are ignored.
void BoardAutoMerge::RemoveAutoMergeEntity(MapObject& mapobject) {
    const auto chain = willAutoMergeDic().find(mapobject.ObjectType());
    if (chain == willAutoMergeDic().end()) return;
    const auto kind = chain->second.find(mapobject.Id());
    if (kind != chain->second.end()) std::erase(kind->second, &mapobject);
}

void BoardAutoMerge::ClearAutoData() {
    for (auto& [type, kinds] : willAutoMergeDic()) {
        for (auto& [id, objects] : kinds) objects.clear();
    }
}

void BoardAutoMerge::CheckAutoMerge() {
    static auto& candidates = *new std::vector<MapObject*>;
    for (const auto& [type, kinds] : willAutoMergeDic()) {
        for (const auto& [id, objects] : kinds) {
            if (objects.size() < kGroupSize || MergeMgr::IsLevelMax(id)) continue;
            candidates.clear();
            for (MapObject* object : objects) {
                if (IsCandidate(*object)) candidates.push_back(object);
            }
            // Takes full groups only: 12 candidates give two groups, starting at 0 and 5, and the
            // last 2 are left alone.
            for (std::size_t first = 0; first + kGroupSize <= candidates.size(); first += kGroupSize) {
                OneAutoMerge(std::span(candidates).subspan(first, kGroupSize));
            }
        }
    }
}

void BoardAutoMerge::OneAutoMerge(std::span<MapObject* const> mergeList) {
    MapObject& first = *mergeList.front();
    // The group gathers at its first object, which is the candidate listed earliest. If `HasRoom`
    // finds no room for that target, nothing starts and the objects stay listed for a later check.
    const Point target = first.StaticPos();
    if (!MergePass::HasRoom(mergeList, {}, target)) return;
    // Reads the group from `run`, because `mergeList` points into the buffer that `CheckAutoMerge`
    // clears and reuses.
    const auto finish = [](MergeGathering& run) { AutoGenerateObject(*run.merging, run.group, run.cell); };
    first.SetMergeAnimation(
        MergeGathering::Start(first, mergeList, {}, MapMgr::GetWorldPosByPoint(target), target, finish));
}

void BoardAutoMerge::AutoGenerateObject(MapObject&, std::span<MapObject* const> list, Point targetPos) {
    MergePass::Last().MergeOnCells(list, {}, targetPos, true);
}
