/*
 * Copies the image's position and picture name into a new message; without a picture the name is
 * empty.
 */
#include "ui/notices/tip_fly_message.h"

#include "engine/draw/picture.h"
#include "engine/scene/object.h"
#include "engine/ui/image.h"

TipFlyMessage TipFlyMessage::From(const Image& uiElement) {
    const auto& picture = uiElement.GetPicture();
    return {.startPos = uiElement.Object().Position(), .iconName = picture ? picture->Name() : ""};
}
