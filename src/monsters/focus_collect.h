#pragma once

#include <map>
#include <span>
#include <string>

#include "engine/base/event.h"
#include "engine/base/ordered_map.h"
#include "engine/scene/component.h"

class CollectingSprite;
class MapObject;
template <class T>
class ComponentPool;

/// Makes creatures harvest all objects of one kind first, for a limited time. The object panel marks the objects and
/// removes the marks; this component tells the markers how much time is left.
class FocusCollect : public Component {
public:
    /// raised when a marked object leaves the board
    static constinit Event<void(MapObject&)> Event_RemoveOneCollectingSprite;
    /// passes the remaining time, as text and in seconds
    static constinit Event<void(const std::string&, int)> Event_ChangeCollectTimer;

    /// The marked objects, in the order in which they are harvested.
    static OrderedMap<MapObject*, Ref<CollectingSprite>>& showCollectingSpriteDict();
    static std::map<int, bool>& isCollectingDict();  ///< true for the ids whose objects are marked
    static ComponentPool<CollectingSprite>& CollectingSpritePool();
    static constinit int canCollectTimer;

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
