/*
 * Turns the place keys of a layout into the position, size, angle and scale of an object.
 * ReadPlace first decides whether the object needs a rectangle: if so, ReadRectangle fills in its
 * fields, otherwise "at" sets the local position. Angle and scale work the same way in both cases.
 * The choice also depends on the parent, so an object must be attached, and its parent's place
 * read, before its own.
 */
#include "engine/assets/layout_place.h"

#include <algorithm>
#include <boost/json.hpp>
#include <sstream>
#include <string_view>

#include "engine/base/describe.h"
#include "engine/base/json.h"
#include "engine/scene/object.h"
#include "engine/ui/rectangle.h"

namespace json = boost::json;

namespace {

constexpr std::string_view kWorldKeys[] = {"at", "angle", "scale"};
constexpr std::string_view kRectangleKeys[] = {"size", "anchor", "dock", "pivot", "insets"};

// Parts that the JSON leaves out keep what `value` holds, which callers use to set defaults.
template <class T>
T ReadAs(const json::value& from, T value = {}) {
    JsonFields().Read(&value, describe_detail::TypeOf<T>(), from);
    return value;
}

/// The range of an anchor on one axis; 0 and 1 are the parent's edges.
struct Span {
    float min = 0.5f, max = 0.5f;
};
struct Anchors {
    Span x, y;
};

/// Reads an anchor: words such as "top left", "wide top" or "fill", or the numbers [x, y] or [left, bottom, right,
/// top].
Anchors ReadAnchors(const json::value& from) {
    if (from.is_array()) {
        // A negative third number shows that only two were given: [0.5, 1] sets both x anchors to
        // 0.5 and both y anchors to 1, while [0, 0, 1, 0.5] spans the full width and the lower
        // half.
        const auto numbers = ReadAs<Vec4>(from, {0, 0, -1, -1});
        if (numbers.z < 0) return {{numbers.x, numbers.x}, {numbers.y, numbers.y}};
        return {{numbers.x, numbers.z}, {numbers.y, numbers.w}};
    }
    Anchors anchors;
    std::istringstream words(ReadAs<std::string>(from));
    // An axis that no word mentions stays in the middle: "top" gives 0.5 for x and 1 for y. A
    // later word replaces an earlier one on the same axis.
    for (std::string word; words >> word;) {
        if (word == "left") {
            anchors.x = {0, 0};
        } else if (word == "right") {
            anchors.x = {1, 1};
        } else if (word == "bottom") {
            anchors.y = {0, 0};
        } else if (word == "top") {
            anchors.y = {1, 1};
        } else if (word == "wide") {
            anchors.x = {0, 1};
        } else if (word == "tall") {
            anchors.y = {0, 1};
        } else if (word == "fill") {
            anchors = {{0, 1}, {0, 1}};
        } else if (word != "center") {
            throw BadJson("unknown place \"" + word + "\"");
        }
    }
    return anchors;
}

/// Gives access to the rectangle's fields by their names.
class RectangleFields {
public:
    explicit RectangleFields(Rectangle& rectangle) : rectangle(rectangle) {}
    // The name must be that of a Vec2 field of Rectangle, because the result of the lookup is used
    // at once. Assigning to the returned reference changes the rectangle itself.
    Vec2& operator[](std::string_view name) const {
        return *static_cast<Vec2*>(rectangle.Class().FindField(name)->In(&rectangle));
    }

private:
    Rectangle& rectangle;
};

/// Sets how far each edge of the rectangle lies inside its anchors. Does nothing on axes on which the rectangle has a
/// fixed size, because its two anchors are equal there.
void SetInsets(const RectangleFields& fields, Padding insets) {
    const Vec2 min = fields["anchorMin"], max = fields["anchorMax"], pivot = fields["pivot"];
    const auto stretch = [](float low, float high, float pivot, float& position, float& delta) {
        // With 10 on the left, 30 on the right and a pivot of 0.5, the width is 40 less than the
        // span of the anchors, and the position is 10 - 40 * 0.5 = -10.
        delta = -low - high;
        position = low + delta * pivot;
    };
    if (min.x != max.x) stretch(insets.left, insets.right, pivot.x, fields["position"].x, fields["sizeDelta"].x);
    if (min.y != max.y) stretch(insets.bottom, insets.top, pivot.y, fields["position"].y, fields["sizeDelta"].y);
}

void ReadRectangle(Rectangle& rectangle, const json::object& layout) {
    const RectangleFields fields(rectangle);
    const json::value* dock = layout.if_contains("dock");
    if (const json::value* anchor = dock ? dock : layout.if_contains("anchor")) {
        const auto [x, y] = ReadAnchors(*anchor);
        fields["anchorMin"] = {x.min, y.min};
        fields["anchorMax"] = {x.max, y.max};
        // Docking puts the pivot where the anchors are: "top left" gives (0, 1) and "wide top"
        // gives (0.5, 1).
        if (dock) fields["pivot"] = {(x.min + x.max) / 2, (y.min + y.max) / 2};
        SetInsets(fields, {});
    }
    if (const json::value* pivot = layout.if_contains("pivot")) {
        const auto [x, y] = ReadAnchors(*pivot);
        fields["pivot"] = {x.min, y.min};
    }
    if (const json::value* size = layout.if_contains("size")) fields["sizeDelta"] = ReadAs<Vec2>(*size);
    // Must follow the pivot, which the calculation uses, and the size, which insets replace on
    // stretched axes.
    if (const json::value* insets = layout.if_contains("insets")) {
        if (insets->is_number()) {
            const auto all = insets->to_number<float>();
            SetInsets(fields, {all, all, all, all});
        } else {
            SetInsets(fields, ReadAs<Padding>(*insets));
        }
    }
    // Comes last, because it replaces the position that anchors and insets have set.
    if (const json::value* at = layout.if_contains("at")) fields["position"] = ReadAs<Vec3>(*at).XY();
}

bool NeedsRectangle(const SceneObject& object, const json::object& layout) {
    // the object may already have a rectangle from another layout that it uses
    return object.Get<Rectangle>() || (object.Parent() && object.Parent()->Get<Rectangle>()) ||
           layout.contains("Canvas") ||
           std::any_of(std::begin(kRectangleKeys), std::end(kRectangleKeys),
                       [&](std::string_view key) { return layout.contains(key); });
}

}  // namespace

bool IsPlaceKey(std::string_view key) {
    return std::find(std::begin(kWorldKeys), std::end(kWorldKeys), key) != std::end(kWorldKeys) ||
           std::find(std::begin(kRectangleKeys), std::end(kRectangleKeys), key) != std::end(kRectangleKeys);
}

void ReadPlace(SceneObject& object, const json::object& layout) {
    if (NeedsRectangle(object, layout)) {
        ReadRectangle(object.GetOrAdd<Rectangle>(), layout);
    } else if (const json::value* at = layout.if_contains("at")) {
        // Starts from the current position, so that two numbers leave the object's z as it is.
        object.SetLocalPosition(ReadAs<Vec3>(*at, object.LocalPosition()));
    }
    if (const json::value* angle = layout.if_contains("angle")) {
        object.SetLocalAngles(angle->is_array() ? ReadAs<Vec3>(*angle) : Vec3(0, 0, ReadAs<float>(*angle)));
    }
    if (const json::value* scale = layout.if_contains("scale")) {
        const auto all = [&] { return ReadAs<float>(*scale); };
        // A single number scales x and y and sets z to 1; an array such as [2, 3] also gets 1 for
        // z.
        object.SetLocalScale(scale->is_array() ? ReadAs<Vec3>(*scale, {1, 1, 1}) : Vec3(all(), all(), 1));
    }
}
