#pragma once

class SceneObject;
struct MapObjectData;

/// Makes a copy of the layout "CreatureBase" the creature or enemy of this row: shaped by its species, larger and
/// richer with each level.
void DressCreature(SceneObject& root, const MapObjectData& row);
