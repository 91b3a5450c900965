#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

class Picture;

/// Draws the pictures of board objects as described in `content/looks.json`: an SVG drawing, which can be drawn in
/// other colours, in grey or at another size.
class ObjectLooks {
public:
    /// Draws the entry with this name as a new picture. Returns null if the table has no such entry. Most callers
    /// should use `UISpriteAtlasMgr` instead, which keeps the pictures.
    static std::shared_ptr<Picture> Draw(std::string_view name);
    /// Draws `drawing` in the colours of the entry `name`, at the drawing's own size. If there is no such entry, the
    /// drawing keeps its colours.
    static std::shared_ptr<Picture> Paint(std::string_view drawing, std::string_view name);
    /// Draws only the groups with this "data-part", at the drawing's own size. Returns null if there is no such entry.
    static std::shared_ptr<Picture> DrawPart(std::string_view name, std::string_view part);

    struct Line {
        std::string drawing;
        float scale = 1;
    };
    static std::optional<Line> Find(std::string_view name);

    /// Forgets the table, so that it is read again. Call this after an update.
    static void Forget();
};
