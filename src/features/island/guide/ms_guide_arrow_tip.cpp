/*
 * Parents the arrow to its target, so that it hangs 0.6 above it.
 */
#include "features/island/guide/ms_guide_arrow_tip.h"

#include "engine/scene/register.h"

static const RegisterClass<MSGuideArrowTip> registration;

void MSGuideArrowTip::Init(SceneObject& target) {
    Object().SetParent(&target, Keep::Local);
    Object().SetLocalPosition({0, 0.6f, 0});
}
