/*
 * Throws an item out of a map object and then sends it on to a bar. `Init` picks the picture,
 * moves the item along a short path, and on arrival calls `FlyToBar` and returns the item to its
 * pool.
 */
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/player/com_util.h"
#include "core/resources/atlas_def.h"
#include "engine/base/random.h"
#include "engine/draw/picture.h"
#include "engine/draw/sprite.h"
#include "engine/motion/tween.h"
#include "features/festival/major_festivals_model.h"
#include "map/motions/throw_item_animation_prefab.h"
#include "map/objects/map_object.h"
#include "ui/currency_bars/score_and_exp_bar.h"

void ThrowItemAnimationPrefab::Init(int id, const MapObject& mapObject) {
    const std::string name = TextOf(id);
    // Pooled items are used again, so a bar from an earlier throw must not remain.
    tmpBar = nullptr;
    if (id == static_cast<int>(DMDataID::ActivityTicket)) {
        tmpBar = GlobalVariable::ActiveScoreAndExpBar();
        icon->SetPicture(ComUtil::GetSprite(name));
    } else if (IsIn(GameState::EventTemplate)) {
        const bool isOpen = MajorFestivalsModel::IsActivityOpen();
        icon->SetPicture(UISpriteAtlasMgr::LoadSprite(name, isOpen ? AtlasDef::MajorFestivalsMapObject : ""));
    }

    const Vec3 start = mapObject.entityNode->Position();
    // Values 0 to 5 give -2 and higher ones 2, so the two sides are not equally likely.
    const float side = RandomInt(0, 10) < 6 ? -2.0f : 2.0f;
    const Vec3 way[] = {start, start + Vec3(0, 1.5f), start + Vec3(side, 0)};
    // A tween left from an earlier use would pull the item away from its new start.
    KillTweens(Object());
    Object().SetPosition(start);
    TweenPath(Object(), way, 1).OnComplete([this, id, use = UseRef(&Object())] {
        if (!use) return;  // the item has already been returned to its pool
        FlyToBar(id);
        ReturnToPool();
    });
}
