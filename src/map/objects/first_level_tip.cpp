/*
 * Stops the tip's tween before returning the tip to its pool, so no later step acts on a reused
 * instance.
 */
#include "map/objects/first_level_tip.h"

#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "ui/common_object_mgr.h"
#include "ui/component_pool.h"

static const RegisterClass<FirstLevelTip> registration;

void FirstLevelTip::ClearAnimation() {
    tweenAnimation.Kill();
    CommonObjectMgr::FirstLevelTipPool()->RecycleInstance(this);
}
