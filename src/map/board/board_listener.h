#pragma once

#include "engine/scene/component.h"

class MapObject;

/// Passes an object's events on to the board's tasks while the object is registered. It subscribes once for all the
/// lives of a pooled object, and is silent while a window or the league war borrows it.
class BoardListener : public Component {
public:
    static void Listen(MapObject& item);
    static void StopListening(MapObject& item);

private:
    void Subscribe(MapObject& item);

    bool hasSubscribed = false, listens = false;

    BOOST_DESCRIBE_CLASS(BoardListener, (Component), (), (), ())
};
