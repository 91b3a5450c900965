#pragma once

#include <memory>
#include <string_view>

class Picture;

/// The pictures of board objects, made as `content/looks.json` says: a drawing, perhaps in another colour and size.
class ObjectLooks {
public:
    /// A new picture; null when the table has no such line. Callers get theirs from `UISpriteAtlasMgr`, which keeps it.
    static std::shared_ptr<Picture> Draw(std::string_view name);
    /// After an update.
    static void Forget();
};
