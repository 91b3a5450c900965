/*
 * Unfolds an icon over a creature, holds it, folds it up and returns the sign to its pool.
 * Meanwhile `Step` keeps the whole sign at the creature's scale.
 */
#include "map/objects/widgets/monster_tip.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/resources/atlas_def.h"
#include "engine/draw/sprite.h"
#include "engine/scene/register.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "ui/pools/component_pool.h"

template class RegisterClass<MonsterTip>;

float MonsterTip::Init(int tipIndex, MapObject& creature) {
    constexpr float kTurnSeconds = 0.5f, kHoldSeconds = 3;
    mapObject = &creature;
    tipIcon->SetPicture(UISpriteAtlasMgr::LoadSprite(tipIndex == 0 ? "alert" : "confused", AtlasDef::Invade));

    // Scale only the icon, because `Step` sets the scale of the whole sign.
    SceneObject& icon = tipIcon->Object();
    // A reused sign may still have a sequence on its icon, which would disturb the new one.
    KillTweens(icon);
    icon.SetLocalScale({0, 1, 1});
    Sequence::Start()
        .Append(TweenScale(icon, 1, kTurnSeconds).SetEase(Ease::InOutBack))
        .Wait(kHoldSeconds)
        .Append(TweenScale(icon, 0, kTurnSeconds).SetEase(Ease::InOutBack))
        .SetTarget(icon)
        .OnComplete([tip = UseRef(&Object())] {
            // The sign may be destroyed before the sequence ends, so the reference is checked
            // first.
            if (tip) MapMgr::MonsterTipPool().RecycleInstance(tip->Get<MonsterTip>());
        });
    // 0.5 + 3 + 0.5 gives 4 seconds.
    return kTurnSeconds + kHoldSeconds + kTurnSeconds;
}

void MonsterTip::Step(float) {
    // Once the creature is gone, the sign keeps its last scale.
    if (mapObject) Object().SetLocalScale(mapObject->Object().LocalScale());
}
