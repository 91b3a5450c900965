#include "ui/notices/tip_fly_message.h"

#include "engine/draw/picture.h"
#include "engine/scene/object.h"
#include "engine/ui/image.h"
#include "map/objects/map_object.h"

TipFlyMessage TipFlyMessage::From(const Image& uiElement) {
    const auto& picture = uiElement.GetPicture();
    return {.startPos = uiElement.Object().Position(), .iconName = picture ? picture->Name() : ""};
}

TipFlyMessage TipFlyMessage::From(const MapObject& mapObject) {
    const SceneObject* entity = mapObject.entityNode.Get();
    return {.startPos = (entity ? *entity : mapObject.Object()).Position(),
            .iconName = std::to_string(mapObject.Id()),
            .startFromMap = true};
}
