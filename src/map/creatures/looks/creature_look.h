#pragma once

class SceneObject;
struct MapObjectData;

/// Turns a copy of the layout "CreatureBase" into the creature or enemy of this row.
void DressCreature(SceneObject& root, const MapObjectData& row);
