#pragma once

class SceneObject;
struct MapObjectData;

/// Turns a copy of the layout "CreatureBase" into the creature or enemy of this row. Its species determines the shape,
/// and each level makes it larger and richer.
void DressCreature(SceneObject& root, const MapObjectData& row);
