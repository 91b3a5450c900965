#include "map/creatures/looks/creature_look.h"

#include "assets/sprites/object_looks.h"
#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/resources/res_mgr.h"
#include "engine/base/format.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/object.h"
#include "engine/scene/touch_box.h"

namespace {

constexpr float kSizeOnBoard = 1.3f;

/// Draws the creature's parts as described in `looks.json`, and adds them to the plan.
void PutOnParts(SkeletonPlan& plan, const std::string& look) {
    for (const char* part : {"back", "wing", "body"}) {
        const int picture = plan.Pictures().Add(part);
        plan.Pictures().Replace(picture, ObjectLooks::DrawPart(look, part));
        plan.SetUpPose(part).picture = picture;
    }
    plan.SetUpPose("otherWing").picture = plan.SetUpPose("wing").picture;
}

/// Returns the plan of a creature. Size and direction are part of the plan, because the board sets the scale of figures
/// to 1 and expects them to look to the left.
std::shared_ptr<SkeletonPlan> PlanOf(const std::string& look) {
    const auto line = ObjectLooks::Find(look);
    const bool isShade = line && line->drawing == "shade";
    const auto usual = ResMgr::Load<SkeletonPlan>(isShade ? "shade" : line ? "creature" : "spirit");
    if (!usual) return nullptr;
    auto plan = std::make_shared<SkeletonPlan>(*usual);
    plan->SetUpPose("root").scale = Vec2{-1, 1} * (kSizeOnBoard * (line ? line->scale : 1));
    if (isShade) {
        plan->Pictures().Replace(plan->Pictures().Add("objects/shade"), ObjectLooks::Paint("objects/shade", look));
    } else if (line) {
        PutOnParts(*plan, look);
    }
    return plan;
}

/// Scales shadow, touch box and anchors to the figure's size.
void GrowAround(SceneObject& root, const SceneObject& body, float scale) {
    for (SceneObject* part : root.Children()) {
        if (part != &body) part->SetLocalPosition(part->LocalPosition() * scale);
    }
    root.Child("Shadow")->SetLocalScale({scale, scale, 1});
    auto& touch = *root.Get<TouchBox>();
    touch.SetOffset(touch.Offset() * scale);
    touch.SetSize(touch.Size() * scale);
}

}  // namespace

void DressCreature(SceneObject& root, const MapObjectData& row) {
    const std::string look = TextOf(row.id);
    Skeleton& usual = *root.GetBelow<Skeleton>(true);
    usual.SetPlan(PlanOf(look));
    if (const auto line = ObjectLooks::Find(look)) GrowAround(root, usual.Object(), line->scale);

    for (const auto& skin : TableDataMgr::GetAllMonsterSkinDatas()) {
        if (skin->monsterType != row.objectType) continue;
        const std::string name = Format("{0}_{1}", row.id, skin->id);
        if (!ObjectLooks::Find(name)) continue;
        SceneObject& figure = usual.Object().Clone(&root);
        figure.SetName(name);
        figure.SetActive(false);
        figure.Get<Skeleton>()->SetPlan(PlanOf(name));
    }
}
