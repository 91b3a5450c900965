/*
 * Places a pooled text on the board, fades it out over two seconds and then gives it back to the
 * pool.
 */
#include "map/panels/map_object_tip.h"

#include "engine/motion/tween.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "map/board/map_mgr.h"
#include "ui/pools/component_pool.h"
#include "ui/windows/common_object_mgr.h"

template class RegisterClass<MapObjectTip>;

void MapObjectTip::SetTextString(std::string_view str, Vec3 postion) {
    Object().SetParent(CommonObjectMgr::MapObjectTipParent(), Keep::Local);
    Object().SetLocalScale({1, 1, 1});
    Object().SetPosition(postion);
    text->SetText(str);
    // A fade still running from an earlier use would keep lowering the alpha that is reset below.
    KillTweens(*group);
    group->SetAlpha(1);
    TweenAlpha(*group, 0, 2).OnComplete([tip = UseRef(&Object())] {
        if (tip) MapMgr::mapObjectTipPool().RecycleInstance(tip->Get<MapObjectTip>());
    });
}
