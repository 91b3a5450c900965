#pragma once

#include "engine/scene/component.h"

class MapObject;

/// Forwards an object's events to `MapMgr` while the object is on the board.
class BoardListener : public Component {
public:
    static void Listen(MapObject& item);
    static void StopListening(MapObject& item);

private:
    void Subscribe(MapObject& item);

    bool hasSubscribed = false, listens = false;

    BOOST_DESCRIBE_CLASS(BoardListener, (Component), (), (), ())
};
