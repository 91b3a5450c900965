#pragma once

#include <string_view>

#include "map/objects/object_enums.h"

class MapObject;

/// The state that one board object is in. What the states do stands in one table that all objects share.
class IStatus {
public:
    IStatus(MapObject& owner, StatusName name) : owner(&owner), name(name) {}

    StatusName Name() const { return name; }
    MapObject& Owner() const { return *owner; }
    void StatusEnter() const;
    void StatusUpdate() const;
    void StatusQuit() const;
    /// The state has something to do in every frame.
    bool HasUpdate() const;

    static bool IsRegistered(StatusName name);
    static std::string_view TextOf(StatusName name);

private:
    MapObject* owner;
    StatusName name;
};
