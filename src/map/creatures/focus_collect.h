#pragma once

#include <map>
#include <span>
#include <string>

#include "core/time/owned_timer.h"
#include "engine/base/event.h"
#include "engine/base/ordered_map.h"
#include "engine/scene/component.h"

class CollectingSprite;
class MapObject;
template <class T>
class ComponentPool;

/// Makes creatures harvest the marked objects first, for a limited time. The player marks all objects of one kind in
/// the object panel.
class FocusCollect : public Component {
public:
    /// raised when a marked object leaves the board
    static constinit Event<void(MapObject&)> Event_RemoveOneCollectingSprite;
    /// raised each frame while the time for the marked objects runs, with the remaining time as text and in seconds
    static constinit Event<void(const std::string&, int)> Event_ChangeCollectTimer;

    /// The marked objects, in the order in which they are harvested.
    static OrderedMap<MapObject*, Ref<CollectingSprite>>& showCollectingSpriteDict();
    static std::map<int, bool>& isCollectingDict();  ///< for each object id, true if its objects are marked
    static ComponentPool<CollectingSprite>& CollectingSpritePool();
    static constinit OwnedTimer canCollectTimer;

    static void Init();
    static void FindSameMapObjectToCollect(const MapObject& selectMapObject);
    static void BuildAllCollectingSprite(std::span<MapObject* const> mapObjectList);
    static void EventRemoveOneCollectingSpriteHandler(MapObject& mapObject);
    static void DeleteAllCollectingSprite();

    void Created() override;
    void Step(float seconds) override;
    void Destroyed() override;

    BOOST_DESCRIBE_CLASS(FocusCollect, (Component), (), (), ())
};
