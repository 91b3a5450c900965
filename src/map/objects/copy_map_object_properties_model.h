#pragma once

class MapObject;
class SceneObject;

/// Copies of board objects that only look like them: they take no taps and stand on no cells.
class CopyMapObjectPropertiesModel {
public:
    static MapObject& CopyMapObject(const MapObject& tagertMapObject);    ///< where the object stands
    static MapObject& GetOneMapobject(const MapObject& tagertMapObject);  ///< wherever
    /// Back to its pool; anything but a copy is reported and left alone.
    static void RecycleOneMapobject(MapObject& mapObject);
};

/// Makes one node stand and draw like another.
class CopyPropertiesModel {
public:
    static SceneObject* CopyNodePlacement(const SceneObject* source, SceneObject* copy);  ///< null when one is
    /// For the parts that have the same name and the same place among the active ones.
    static void CopyLayerData(const SceneObject& source, SceneObject& copy);
};
