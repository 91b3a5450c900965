#pragma once

#include <map>
#include <string_view>

#include "core/scene/creature_layers.h"
#include "engine/scene/object.h"

class MapObject;

/// Lifts the creatures of a war above the board. A base class of `LeagueBossWarMgr`.
class WarLayers {
public:
    /// Moves a creature to the sorting layer `layerName`, with the drawing order `layer` + `addIndex`.
    static void SetLayer(MapObject& creature, int layer, std::string_view layerName, std::string_view objectLayer,
                         int addIndex);
    static void SetBaseLayer(SceneObject& creature);  ///< undoes `SetLayer`

    static std::map<Ref<SceneObject>, LayerSaveData> getLayerList;
};
