#pragma once

#include <string>

#include "engine/draw/picture.h"
#include "engine/scene/object.h"
#include "engine/ui/image.h"

/// Returns the name of the picture on the object, or on the first image below it; an empty text if there is none.
inline std::string PictureOf(const SceneObject& object) {
    const auto& picture = object.GetBelow<Image>()->GetPicture();
    return picture ? picture->Name() : "";
}

/// Returns the colour of an image or a label. Prices that the player cannot pay have a colour of their own.
inline Color ColourOf(const SceneObject& object) {
    return object.Get<Drawable>()->GetColor();
}

/// True if the image is drawn in grey, as for something that is locked, missing or used up.
inline bool IsGrey(const SceneObject& object) {
    return object.Get<Image>()->GetMaterial() != nullptr;
}
