#pragma once

class MapObject;
class SceneObject;

/// Creates copies of board objects that are only for show: they take no taps and stand on no cells.
class CopyMapObjectPropertiesModel {
public:
    static MapObject& CopyMapObject(const MapObject& tagertMapObject);    ///< puts the copy at the object's position
    static MapObject& GetOneMapobject(const MapObject& tagertMapObject);  ///< the caller sets the copy's position
    /// Returns a copy to its pool. Ignores all other objects.
    static void RecycleOneMapobject(MapObject& mapObject);
};

/// Copies the position and the drawing order of nodes.
class CopyPropertiesModel {
public:
    /// Copies position, angle, scale and drawing order. Returns null if one of the nodes is null.
    static SceneObject* CopyNodePlacement(const SceneObject* source, SceneObject* copy);
    /// Copies the drawing order part by part. Skips parts with different names.
    static void CopyLayerData(const SceneObject& source, SceneObject& copy);
};
