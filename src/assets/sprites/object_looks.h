#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

class Picture;

/// The pictures of board objects, made as `content/looks.json` says: a drawing, perhaps in another colour, grey, or of
/// another size.
class ObjectLooks {
public:
    /// A new picture; null when the table has no such line. Callers get theirs from `UISpriteAtlasMgr`, which keeps it.
    static std::shared_ptr<Picture> Draw(std::string_view name);
    /// Another drawing in the paint of this line, at its own size; as it is when there is no such line.
    static std::shared_ptr<Picture> Paint(std::string_view drawing, std::string_view name);
    /// Only the groups of this "data-part", at the drawing's own size; null when there is no such line.
    static std::shared_ptr<Picture> DrawPart(std::string_view name, std::string_view part);

    struct Line {
        std::string drawing;
        float scale = 1;
    };
    static std::optional<Line> Find(std::string_view name);

    /// After an update.
    static void Forget();
};
