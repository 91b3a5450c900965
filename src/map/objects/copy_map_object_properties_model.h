#pragma once

class MapObject;
class SceneObject;

/// Creates copies of board objects that are only for show: they take no taps and stand on no cells.
class CopyMapObjectPropertiesModel {
public:
    static MapObject& CopyMapObject(const MapObject& tagertMapObject);    ///< puts the copy at the object's position
    static MapObject& GetOneMapobject(const MapObject& tagertMapObject);  ///< the caller sets the copy's position
    /// Returns a copy to its pool. Objects that are no copies are logged and left alone.
    static void RecycleOneMapobject(MapObject& mapObject);
};

/// Copies the position and the drawing order of nodes.
class CopyPropertiesModel {
public:
    /// Makes `copy` stand and look like `source`. Returns null if one of them is null.
    static SceneObject* CopyNodePlacement(const SceneObject* source, SceneObject* copy);
    /// Copies the drawing order of the active parts, as far as both nodes have a part of the same name at the same
    /// index.
    static void CopyLayerData(const SceneObject& source, SceneObject& copy);
};
