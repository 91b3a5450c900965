/*
 * Subscribes the listener to two board events, each with its own filter. Both handlers hold a
 * copy, so the caller's function need not outlive the call.
 */
#include "map/board/gained_objects.h"

#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"

void HearOfGainedObjects(const std::function<void(MapObject&)>& listener) {
    MapMgr::Event_MapObjectOutPool.Add([listener](MapObject& object) {
        if (object.IsFloatingObject()) listener(object);
    });
    MapMgr::Event_MapObjectPlaced.Add([listener](MapObject& object) {
        if (object.IsPurified()) listener(object);
    });
}
