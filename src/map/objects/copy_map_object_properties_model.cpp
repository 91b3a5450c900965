#include "map/objects/copy_map_object_properties_model.h"

#include "engine/scene/object.h"
#include "map/objects/map_object.h"

void CopyMapObjectPropertiesModel::RecycleOneMapobject(MapObject& mapObject) {
    mapObject.Object().SetActive(false);
}
