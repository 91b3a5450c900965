#pragma once

#include <string_view>

#include "map/objects/object_enums.h"

class MapObject;

/// The current state of one board object. A table in i_status.cpp defines what each state does.
class IStatus {
public:
    IStatus(MapObject& owner, StatusName name) : owner(&owner), name(name) {}

    StatusName Name() const { return name; }
    MapObject& Owner() const { return *owner; }
    void StatusEnter() const;
    void StatusUpdate() const;
    void StatusQuit() const;
    /// True if the state has something to do in every frame.
    bool HasUpdate() const;

    static bool IsRegistered(StatusName name);
    static std::string_view TextOf(StatusName name);

private:
    MapObject* owner;
    StatusName name;
};
