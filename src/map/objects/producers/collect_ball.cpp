/*
 * Shows a harvested article on the creature that carries it, and ends the carrying by switching
 * that creature to idle.
 */
#include "map/objects/producers/collect_ball.h"

#include "config/rows/map_rows.h"
#include "core/app/global_variable.h"
#include "engine/base/format.h"
#include "engine/draw/sprite.h"
#include "engine/scene/register.h"
#include "map/objects/map_object.h"
#include "ui/windows/ui_util.h"

template class RegisterClass<CollectBall>;

void CollectBall::Init(RowPtr<MapObjectData> article, MapObject& carrier) {
    data = std::move(article);
    monsterObject = &carrier;
    mapObjectIcon->SetPicture(GlobalVariable::GetMapObejctSprite(TextOf(data->id)));
    UIUtil::ScaleSprite(*mapObjectIcon, 60, 60, 750, 5);
}

void CollectBall::UnloadingMapObject() {
    // Clears the reference first, so a second call finds null and does nothing.
    if (MapObject* carrier = std::exchange(monsterObject, nullptr).Get()) carrier->SwitchStatusToIdle();
}
