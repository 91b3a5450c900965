#pragma once

class MapObject;

/// Copies of board objects that only look like them.
class CopyMapObjectPropertiesModel {
public:
    /// Back to its pool; anything but a copy is reported and left alone.
    static void RecycleOneMapobject(MapObject& mapObject);
};
