#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

class Picture;

/// Draws the pictures of board objects from SVG files, with the colours and sizes in the table `content/looks.json`.
class ObjectLooks {
public:
    /// Draws a new picture, or returns null if the table has no entry `name`. Most callers should use
    /// `UISpriteAtlasMgr` instead, which caches the pictures.
    static std::shared_ptr<Picture> Draw(std::string_view name);
    /// Draws `drawing` in the colours of the table's entry `name`, or in its own colours if there is no such entry.
    static std::shared_ptr<Picture> Paint(std::string_view drawing, std::string_view name);
    /// Draws only the SVG groups with this "data-part", at the drawing's own size. Returns null if the table has no
    /// entry `name`.
    static std::shared_ptr<Picture> DrawPart(std::string_view name, std::string_view part);

    struct Line {
        std::string drawing;
        float scale = 1;
    };
    static std::optional<Line> Find(std::string_view name);

    /// Call this after an update, so that the table is read again.
    static void Forget();
};
