/*
 * Moves a creature's anchors and touch box to where one skin needs them; a mark or anchor that is
 * missing is skipped, and its counterpart stays as it was.
 */
#include "map/creatures/looks/skin_postion_msg.h"

#include "engine/scene/register.h"
#include "engine/scene/touch_box.h"
#include "map/objects/map_object.h"

template class RegisterClass<SkinPostionMsg>;

void SkinPostionMsg::Created() {
    Object().SetActive(false);
}

void SkinPostionMsg::SetSkinPostionMsg(MapObject& creature) const {
    const std::pair<Ref<SceneObject>, Ref<SceneObject>> anchors[] = {
        {shadow, creature.shadowNode},
        {hitPosition, creature.hitPosition},
        {hpPostion, creature.hpPosition},
        {progressbarMount, creature.progressbarMountPosition},
        {tipMountPosition, creature.tipMountPosition},
    };
    // Local positions are copied, so each mark must be placed in coordinates that suit the parent
    // of its anchor.
    for (const auto& [mark, anchor] : anchors) {
        if (mark && anchor) anchor->SetLocalPosition(mark->LocalPosition());
    }
    // The shadow also takes the mark's scale, so a skin can have a larger or smaller one.
    if (shadow && creature.shadowNode) creature.shadowNode->SetLocalScale(shadow->LocalScale());
    // copy the world position: unlike the other anchors, this one is a child of the figure
    if (articleMount && creature.articleMountPosition)
        creature.articleMountPosition->SetPosition(articleMount->Position());
    if (auto* box = creature.Object().Get<TouchBox>(); box && touchBox) {
        box->SetOffset(touchBox->Offset());
        box->SetSize(touchBox->Size());
    }
}
