/*
 * Makes pictures by editing the text of an SVG file before it is drawn. A public function looks up
 * a JSON entry through `WithLine`, and `DrawPainted` applies it: it hides groups, crops the
 * drawing or picks one part, repaints colours, and may turn them grey. The table is read at the
 * first lookup and shared by later ones until `Forget` drops it. Exceptions from a faulty entry
 * end in `WithLine`, which logs them and returns an empty result.
 */
#include "assets/sprites/object_looks.h"

#include <algorithm>
#include <boost/json.hpp>
#include <charconv>
#include <cmath>
#include <optional>

#include "core/resources/res_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/format.h"
#include "engine/base/json.h"
#include "engine/base/parts.h"
#include "engine/draw/picture.h"

namespace {

constexpr std::string_view kTable = "looks";
constexpr std::size_t kColorLength = 7;  // "#rrggbb"

/// The text of an SVG file.
struct Drawing : Asset {
    explicit Drawing(std::string text) : text(std::move(text)) {}
    const std::string text;
};
// The bytes are kept as they are, because all changes to a drawing are made by text search, not by
// parsing the SVG.
const AssetReader reader{typeid(Drawing), ".svg", [](std::string_view, std::string_view, std::string bytes) {
                             return AssetPtr(std::make_shared<Drawing>(std::move(bytes)));
                         }};

struct Hsv {
    /// `hue` is from -1 to 5: red is 0, green 2, blue 4. The others are from 0 to 1.
    float hue, saturation, value;
};

// Reads only the first seven characters, so the whole rest of a drawing can be passed. References
// such as `#body` give no colour, since the number ends before six hex digits are read.
std::optional<Hsv> ReadColor(std::string_view text) {
    unsigned rgb = 0;
    if (text.size() < kColorLength || text[0] != '#') return {};
    const char* end = text.data() + kColorLength;
    if (std::from_chars(text.data() + 1, end, rgb, 16).ptr != end) return {};
    const float r = (rgb >> 16) / 255.f, g = (rgb >> 8 & 255) / 255.f, b = (rgb & 255) / 255.f;
    const float value = std::max({r, g, b}), span = value - std::min({r, g, b});
    // Greys have no hue. Returning here also keeps `span` and `value` from being zero in the
    // divisions below.
    if (span == 0) return Hsv{0, 0, value};
    // The strongest channel sets the base, and the other two shift it by up to 1. `#ff8000` gives
    // about (0.5 - 0) / 1 = 0.5, a quarter of the way from red to green.
    const float hue = value == r ? (g - b) / span : value == g ? 2 + (b - r) / span : 4 + (r - g) / span;
    return Hsv{hue, span / value, value};
}

std::string WriteColor(Hsv color) {
    std::string text = "#";
    // The phases yield red, green and blue in turn. For hue 0, `k` is 5, 3 and 1, which clamps to
    // 0, 1 and 1: red keeps the full value, and the others lose the share given by the saturation.
    for (const float phase : {5.f, 3.f, 1.f}) {
        const float k = std::fmod(color.hue + phase + 12, 6.f);
        const float channel = color.value * (1 - color.saturation * std::clamp(std::min(k, 4 - k), 0.f, 1.f));
        // The channel must lie between 0 and 1, or the digit lookups below would leave their
        // string. `Repaint` caps its results at 1 for this.
        const long byte = std::lround(channel * 255);
        text += {"0123456789abcdef"[byte / 16], "0123456789abcdef"[byte % 16]};
    }
    return text;
}

void ChangeColors(std::string& drawing, const auto& change) {
    // A new colour is as long as the old one, so nothing shifts, and `++at` moves past its `#`, so
    // no colour is changed twice in one pass.
    for (std::size_t at = 0; (at = drawing.find('#', at)) != drawing.npos; ++at) {
        if (const auto shade = ReadColor(std::string_view(drawing).substr(at)))
            drawing.replace(at, kColorLength, WriteColor(change(*shade)));
    }
}

/// Replaces a colour and all its shades, which are the colours of the same hue.
void Repaint(std::string& drawing, Hsv from, Hsv to) {
    // A full circle is 6 units of 60 degrees, so this allows 4 degrees, as channels rounded to
    // bytes seldom keep a hue exactly.
    constexpr float kSameHue = 4 / 60.f;
    if (from.saturation == 0) throw std::invalid_argument("grey has no hue to know its shades by");
    ChangeColors(drawing, [&](Hsv shade) {
        // Greys are left alone, since their stored hue of 0 would pass for red. `remainder`
        // measures the shorter way round the circle, so hues -0.98 and 4.99 are only 0.03 apart.
        if (shade.saturation == 0 || std::abs(std::remainder(shade.hue - from.hue, 6.f)) > kSameHue) return shade;
        // Shades keep their proportion to the main colour: if `from.value` is 0.8, a shade of 0.4
        // gets half of `to.value`.
        return Hsv{to.hue, std::min(shade.saturation * to.saturation / from.saturation, 1.f),
                   std::min(shade.value * to.value / from.value, 1.f)};
    });
}

void TakeColors(std::string& drawing) {
    // Saturation darkens the grey by up to half, so pure red becomes 0.5 while white stays 1.
    ChangeColors(drawing, [](Hsv shade) { return Hsv{0, 0, shade.value * (1 - shade.saturation / 2)}; });
}

/// Hides all elements in which this attribute has a value that `isWanted` rejects.
void HideUnless(std::string& drawing, std::string_view attribute, const auto& isWanted) {
    // The search is literal, so drawings must write the attribute with double quotes and no spaces
    // around the equals sign.
    const std::string start = std::string(attribute) + "=\"";
    for (std::size_t at = 0; (at = drawing.find(start, at)) != drawing.npos; ++at) {
        const std::size_t first = at + start.size(), end = drawing.find('"', first);
        if (end == drawing.npos || isWanted(std::string_view(drawing).substr(first, end - first))) continue;
        drawing.replace(at, end + 1 - at, "display=\"none\"");
    }
}

void ChooseGroups(std::string& drawing, const boost::json::object& look) {
    const int stage = look.contains("stage") ? look.at("stage").to_number<int>() : 0;
    // At stage 2, groups from 1 and 2 are shown and those from 3 are hidden. A value that is not a
    // number leaves its group visible, as an empty optional compares less than any number.
    HideUnless(drawing, "data-from", [stage](std::string_view from) { return ReadNumber<int>(from) <= stage; });
    HideUnless(drawing, "data-only", [&](std::string_view name) {
        // Without a `with` list, all groups that have `data-only` are hidden.
        if (!look.contains("with")) return false;
        return std::ranges::any_of(look.at("with").as_array(),
                                   [name](const auto& each) { return each.as_string() == name; });
    });
}

/// Crops the drawing to `halfWidth` left and right of its origin, `above` over the origin, and a fixed height below.
void Crop(std::string& drawing, int halfWidth, int above) {
    constexpr int kBelow = 13;
    const int height = above + kBelow;
    // Replaces the opening tag up to its `>`, so the file must begin with that tag. A `halfWidth`
    // of 40 and an `above` of 87 give a size of 80 by 100, the view box `-40 -87 80 100` and a
    // pivot height of 13 / 100 = 0.13, which is the origin measured from the bottom.
    drawing.replace(
        0, drawing.find('>'),
        Format(R"(<svg width="{0}" height="{1}" viewBox="{2} {3} {0} {1}" data-pivot="0.5 {4}" data-unit="64")",
               2 * halfWidth, height, -halfWidth, -above, kBelow / static_cast<float>(height)));
}

/// Draws the table entry `look`, or only one part of it. Parts are not cropped, so that they fit together.
std::shared_ptr<Picture> DrawPainted(std::string_view name, const boost::json::object& look, float scale,
                                     std::string_view part = {}) {
    const auto drawing = ResMgr::Load<Drawing>(name);
    if (!drawing) return nullptr;
    // Edits a copy, so that other looks can start from the unchanged drawing.
    std::string text = drawing->text;
    ChooseGroups(text, look);
    if (!part.empty()) {
        HideUnless(text, "data-part", [part](std::string_view each) { return each == part; });
    } else if (const auto* crop = look.if_contains("crop")) {
        Crop(text, crop->at(0).to_number<int>(), crop->at(1).to_number<int>());
    }
    if (const auto* paint = look.if_contains("paint")) {
        // The array holds pairs of old and new colour, applied in order, so a later pair also
        // repaints matching results of an earlier one. With an odd count, `at` throws and no
        // picture is made.
        const auto& colors = paint->as_array();
        for (std::size_t i = 0; i < colors.size(); i += 2)
            Repaint(text, ReadColor(colors[i].as_string()).value(), ReadColor(colors.at(i + 1).as_string()).value());
    }
    // This must follow the repainting, which finds colours by the hue that is removed here.
    if (look.contains("grey")) TakeColors(text);
    return MakeDrawing(text, scale);
}

ObjectLooks::Line ReadLine(const boost::json::object& look) {
    const float scale = look.contains("scale") ? look.at("scale").to_number<float>() : 1;
    // `drawing` is required, and `at` throws without it. A scale of 10 is reduced to 4.
    return {std::string(look.at("drawing").as_string()), std::clamp(scale, 0.1f, 4.f)};
}

std::optional<boost::json::object>& Table() {
    // An empty optional means that the table has not been read. The object is never deleted, so it
    // stays usable while other statics are destroyed.
    static auto* table = new std::optional<boost::json::object>;
    return *table;
}

/// Calls `use` with the entry of this name, or with null if there is none. Errors in the table are logged.
template <class Use>
auto WithLine(std::string_view name, Use use) -> decltype(use(nullptr)) {
    try {
        if (!Table()) {
            // Set before reading, so that a missing or faulty file is tried once and not at every
            // lookup.
            Table().emplace();
            const auto file = HasAsset(kTable, typeid(TextFile)) ? ResMgr::Load<TextFile>(kTable) : nullptr;
            if (file) Table() = ParseJson(file->text).as_object();
        }
        const auto* look = Table()->if_contains(name);
        return use(look ? &look->as_object() : nullptr);
    } catch (const std::exception& error) {
        Debug::LogErrorFormat("{0}, {1}: {2}", kTable, name, error.what());
        return {};
    }
}

}  // namespace

std::shared_ptr<Picture> ObjectLooks::Draw(std::string_view name) {
    return WithLine(name, [&](const boost::json::object* look) -> std::shared_ptr<Picture> {
        if (!look) return nullptr;
        const Line line = ReadLine(*look);
        auto picture = DrawPainted(line.drawing, *look, line.scale);
        if (picture) picture->SetName(name);
        return picture;
    });
}

std::shared_ptr<Picture> ObjectLooks::Paint(std::string_view drawing, std::string_view name) {
    return WithLine(name, [&](const boost::json::object* look) {
        // Even an empty look hides groups: its stage counts as 0, and it has no `with` list.
        return DrawPainted(drawing, look ? *look : boost::json::object(), 1);
    });
}

std::shared_ptr<Picture> ObjectLooks::DrawPart(std::string_view name, std::string_view part) {
    return WithLine(name, [&](const boost::json::object* look) {
        return look ? DrawPainted(ReadLine(*look).drawing, *look, 1, part) : nullptr;
    });
}

std::optional<ObjectLooks::Line> ObjectLooks::Find(std::string_view name) {
    return WithLine(
        name, [](const boost::json::object* look) { return look ? std::optional(ReadLine(*look)) : std::nullopt; });
}

void ObjectLooks::Forget() {
    // The file must go too, or the next lookup could parse the old text again.
    ResMgr::UnloadAsset(kTable);
    Table().reset();
}
