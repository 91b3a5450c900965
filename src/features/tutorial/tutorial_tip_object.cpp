// Shows a hand over a trophy ball that holds a creature.

#include <algorithm>
#include <map>

#include "account/analytics/tdga_model.h"
#include "config/rows/creature_row.h"
#include "config/table_data_mgr.h"
#include "core/resources/res_mgr.h"
#include "engine/scene/register.h"
#include "features/tutorial/tutorial_mgr.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "ui/pools/component_pool.h"
#include "ui/windows/common_object_mgr.h"

// Has no state of its own; `TipObjectDic` records which object a hand belongs to.
class TutorialTipObject : public Component {
    BOOST_DESCRIBE_CLASS(TutorialTipObject, (Component), (), (), ())
};
template class RegisterClass<TutorialTipObject>;

namespace {

constexpr int kChallengeRewardBall = 70023;

// The pool is created at first use, when the template is loaded, and is deliberately not destroyed
// at exit.
ComponentPool<TutorialTipObject>& TipPool() {
    static auto* pool = new ComponentPool<TutorialTipObject>(ResMgr::Load<Template>("TutorialTipObject"),
                                                             CommonObjectMgr::PoolParent());
    return *pool;
}

// The keys are addresses of reused objects, so an entry must go before its object serves as
// something else.
std::map<const MapObject*, Ref<TutorialTipObject>>& TipObjectDic() {
    static std::map<const MapObject*, Ref<TutorialTipObject>> tips;
    return tips;
}

// An id without a row counts as no creature.
bool IsCreatureId(int id) {
    const auto row = TableDataMgr::GetSingleMapObjectData(id);
    return row && IsCreature(*row);
}

// Marks at most one ball, the first that holds a creature, until `Evilforest` is complete.
// `except` is passed over because it is just being removed and may still be listed.
void MarkFirstBall(const MapObject* except) {
    if (GuideProgress::IsTutorialComplete(TutorialSection::Evilforest)) return;
    for (const auto& ball : MapMgr::GetBothMapObjectEntityByObjectType()) {
        if (&*ball != except && std::ranges::any_of(ball->IncludedObjectList(), &IsCreatureId))
            return TutorialMgr::ShowTipObject(&*ball, {});
    }
}

}  // namespace

void TutorialMgr::ShowTip() {
    // Remove the old hands: they are attached to map objects, which are reused after a map change.
    for (const auto& [object, tip] : std::exchange(TipObjectDic(), {})) TipPool().RecycleInstance(tip);
    // No ball is being removed here, so none is passed over.
    MarkFirstBall(nullptr);
}

void TutorialMgr::ShowTipObject(MapObject* mapObject, Vec3 offset) {
    if (!mapObject) return;
    // Creates an empty entry for a new object. A second call for the same object finds its hand
    // and just places it again.
    auto& tip = TipObjectDic()[mapObject];
    if (!tip) tip = TipPool().GetInstance();
    tip->Object().SetPosition(mapObject->Object().Position() + offset);
    // `Keep::World` keeps the position set above, so set the position before the parent.
    tip->Object().SetParent(&mapObject->Object(), Keep::World);
    tip->Object().Children().front()->SetLocalScale({1.5f, 1.5f, 1});
}

void TutorialMgr::RecycleTipObject(const MapObject& mapObject) {
    // Takes the entry out, or gives an empty handle for an object without a hand; then nothing is
    // recycled or reported.
    const auto entry = TipObjectDic().extract(&mapObject);
    if (!entry) return;
    TipPool().RecycleInstance(entry.mapped());
    if (mapObject.Id() == kChallengeRewardBall) MarkFirstBall(&mapObject);
    TDGAModel::UserDefineEvent(SelfEvent::Player_First_Click_Challenge_Reward_Ball, "");
}
