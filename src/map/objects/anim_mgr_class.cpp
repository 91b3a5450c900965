#include "map/objects/anim_mgr_class.h"

#include "assets/board_flights.h"
#include "map/objects/map_object.h"

void AnimMgrClass::PlayTipFlyAnimation_Game(MapObject& object, MapObject* tagertMapObject, Vec3, Vec3,
                                            std::function<void(MapObject&, MapObject*)> callback) {
    mapObject = &object;
    if (callback) callback(object, tagertMapObject);
    BoardFlights::RemoveFlight(*this);
}
void AnimMgrClass::PlayTipFlyAnimation_NewYear(MapObject& object, Vec3, Vec3,
                                               std::function<void(AnimMgrClass&)> callback) {
    mapObject = &object;
    if (callback) callback(*this);
}
std::pair<float, float> AnimMgrClass::PlayUpgradeAnimation(const std::vector<MapObject*>&, Point, Point, bool) {
    return {};
}
