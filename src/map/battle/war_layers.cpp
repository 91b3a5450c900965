/*
 * Raises a creature with its shadow to another layer and remembers its former layer data by scene
 * object, so that it can be put back later.
 */
#include "map/battle/war_layers.h"

#include "core/app/global_variable.h"
#include "engine/draw/sprite.h"
#include "map/objects/map_object.h"

std::map<Ref<SceneObject>, LayerSaveData> WarLayers::getLayerList;

void WarLayers::SetLayer(MapObject& creature, int layer, std::string_view layerName, std::string_view objectLayer,
                         int addIndex) {
    SceneObject& node = creature.Object();
    // Only the first call saves. Otherwise a second call would record the raised layers as the
    // original ones.
    if (!getLayerList.contains(&node)) getLayerList.emplace(&node, GlobalVariable::GetLayerData(node));
    node.SetLayer(objectLayer, true);
    GlobalVariable::ChageSkeletonLayer(node, layerName, layer + addIndex);
    const SceneObject* shadow = node.Child("Shadow");
    if (auto* sprite = shadow ? shadow->Get<Sprite>() : nullptr) {
        sprite->SetSortingLayer(layerName);
        sprite->SetSortingOrder(layer + addIndex);
    }
}

void WarLayers::SetBaseLayer(SceneObject& creature) {
    // `extract` also removes the entry, so the next `SetLayer` saves afresh.
    if (const auto saved = getLayerList.extract(&creature)) GlobalVariable::SetLayerData(saved.mapped());
}
