/*
 * Finds an item's picture by its id, written out as text.
 */
#include "ui/common_object_message.h"

#include "core/com_util.h"
#include "engine/base/format.h"

std::shared_ptr<Picture> CommonObjectMessage::Sprite() const {
    return ComUtil::GetSprite(TextOf(id));
}
