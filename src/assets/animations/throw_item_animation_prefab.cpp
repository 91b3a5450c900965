/*
 * Throws a pooled item out of a board object along a short path and then returns it to its pool.
 * For an activity ticket, an icon then flies on from the landing point to the score bar. `Init`
 * picks bar and picture and starts the path, whose completion calls `FlyToBar` before the item is
 * given back.
 */
#include "assets/animations/throw_item_animation_prefab.h"

#include "assets/animations/icon_flights.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "core/resources/atlas_def.h"
#include "engine/base/random.h"
#include "engine/draw/picture.h"
#include "engine/draw/sprite.h"
#include "engine/motion/tween.h"
#include "engine/scene/register.h"
#include "features/festival/major_festivals_model.h"
#include "map/board/is_in.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "ui/currency_bars/score_and_exp_bar.h"
#include "ui/notices/tip_fly_message.h"
#include "ui/pools/component_pool.h"

template class RegisterClass<ThrowItemAnimationPrefab>;

void ThrowItemAnimationPrefab::Init(int id, const MapObject& mapObject) {
    const std::string name = TextOf(id);
    // Pooled items are used again, so a bar from the previous throw must not linger: `FlyToBar`
    // takes any bar as the order to send an icon.
    tmpBar = nullptr;
    if (id == static_cast<int>(DMDataID::ActivityTicket)) {
        tmpBar = GlobalVariable::ActiveScoreAndExpBar();
        icon->SetPicture(ComUtil::GetSprite(name));
    } else if (IsIn(GameState::EventTemplate)) {
        const bool isOpen = MajorFestivalsModel::IsActivityOpen();
        icon->SetPicture(UISpriteAtlasMgr::LoadSprite(name, isOpen ? AtlasDef::MajorFestivalsMapObject : ""));
    }

    const Vec3 start = mapObject.entityNode->Position();
    // Draws below 6 throw to the left. From (3, 1) the path then runs over (3, 2.5) to (1, 1).
    const float side = RandomInt(0, 10) < 6 ? -2.0f : 2.0f;
    const Vec3 way[] = {start, start + Vec3(0, 1.5f), start + Vec3(side, 0)};
    // A path left over from earlier use would pull the item away from its new start.
    KillTweens(Object());
    Object().SetPosition(start);
    TweenPath(Object(), way, 1).OnComplete([this, id, use = UseRef(&Object())] {
        if (!use) return;  // the item has already been returned to its pool
        FlyToBar(id);
        ReturnToPool();
    });
}

void ThrowItemAnimationPrefab::FlyToBar(int id) {
    // Only tickets can have a bar; other items simply vanish where they land.
    if (!tmpBar) return;
    TipFlyMessage message;
    message.startPos = Object().Position();
    message.startFromMap = true;
    message.endPos = tmpBar->Object().Position();
    message.iconName = TextOf(id);
    IconFlights::PlayTipFlyAnimation(message);
}

void ThrowItemAnimationPrefab::RecycleInstance() {
    // Ends an unfinished throw first, so that it can't go on moving an item that lies in the pool.
    KillTweens(Object());
    ReturnToPool();
}

void ThrowItemAnimationPrefab::ReturnToPool() {
    MapMgr::throwItemAnimationPrefab().RecycleInstance(this);
}
