/*
 * Loads materials from JSON and stores their values under the numbers of `MaterialValue`. A name
 * is looked up once to get its number, which then serves as bit position in `present` and as index
 * in `values`. A change through `SetValue` reaches the renderer only if the stored value really
 * differs.
 */
#include "engine/draw/material.h"

#include <algorithm>
#include <boost/describe/enum_from_string.hpp>
#include <boost/json.hpp>

#include "engine/base/describe.h"
#include "engine/base/json.h"
#include "engine/draw/renderer.h"

namespace {
// Must have the same order as `MaterialValue`, because a name's position becomes its enum value.
// The assertion below checks only the count.
constexpr std::string_view kNames[] = {"_Color",   "_Hue",       "_Saturation",   "_Value",       "_Lightness",
                                       "_Center",  "_SliderX",   "_SliderY",      "_Slider",      "_Rect",
                                       "_Percent", "_WaveDelay", "_OutlineColor", "_OutlineWidth"};
static_assert(std::size(kNames) == static_cast<std::size_t>(MaterialValue::Count));

/// Reads one number or a list of numbers.
Vec4 ReadNumbers(std::string_view name, const boost::json::value& from) {
    Vec4 numbers;
    try {
        // A single number is read as a float into the start of the vector, so the other components
        // keep their initial values.
        const auto& type = from.is_array() ? describe_detail::TypeOf<Vec4>() : describe_detail::TypeOf<float>();
        JsonFields().Read(&numbers, type, from);
    } catch (const BadJson& error) {
        throw BadJson(std::string(name) + ": " + error.what());
    }
    return numbers;
}

AssetPtr Read(std::string_view, std::string_view, std::string bytes) {
    const boost::json::value file = ParseJson(bytes);
    // The shade is read in a pass of its own, because the constructor needs it and it may stand
    // anywhere in the file.
    Shade shade = Shade::Normal;
    for (const auto& [name, value] : file.as_object()) {
        if (name == "shade" && !boost::describe::enum_from_string(value.as_string().c_str(), shade)) {
            throw BadJson("there is no shade " + std::string(value.as_string()));
        }
    }
    auto material = std::make_shared<Material>(shade);
    for (const auto& [name, value] : file.as_object()) {
        if (name == "shade") continue;
        if (FindMaterialValue(name) == MaterialValue::None) throw BadJson("there is no value " + std::string(name));
        material->SetValue(name, ReadNumbers(name, value));
    }
    return material;
}
const AssetReader materialReader{typeid(Material), ".material.json", &Read};
}  // namespace

MaterialValue FindMaterialValue(std::string_view name) {
    // For an unknown name, `std::find` returns the end, whose distance is `Count`, and that equals
    // `None`.
    return static_cast<MaterialValue>(std::find(std::begin(kNames), std::end(kNames), name) - std::begin(kNames));
}

bool MaterialValues::Set(MaterialValue value, Vec4 to) {
    const Vec4* old = Find(value);
    // `None` must be stopped here, since its index is one past the end of `values`.
    if (value == MaterialValue::None || (old && *old == to)) return false;
    present |= 1u << static_cast<int>(value);
    values[static_cast<std::size_t>(value)] = to;
    return true;
}

Vec4 Material::GetValue(MaterialValue value) const {
    if (const Vec4* found = values.Find(value)) return *found;
    if (value == MaterialValue::Color) return {1, 1, 1, 1};
    // A factor is neutral at 1, an offset at 0. With `Shade::Shift`, saturation counts as an
    // offset.
    const bool isFactor =
        value == MaterialValue::Value || (value == MaterialValue::Saturation && shade != Shade::Shift);
    return {isFactor ? 1.0f : 0.0f, 0, 0, 0};
}

void Material::SetValue(std::string_view name, Vec4 value) {
    if (values.Set(FindMaterialValue(name), value)) Renderer::MaterialChanged(*this);
}
