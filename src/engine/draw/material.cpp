#include "engine/draw/material.h"

#include <algorithm>

#include "engine/draw/renderer.h"

namespace {
constexpr std::string_view kNames[] = {"_Color",   "_Hue",       "_Saturation",   "_Value",       "_Lightness",
                                       "_Center",  "_SliderX",   "_SliderY",      "_Slider",      "_Rect",
                                       "_Percent", "_WaveDelay", "_OutlineColor", "_OutlineWidth"};
static_assert(std::size(kNames) == static_cast<std::size_t>(MaterialValue::Count));

}  // namespace

MaterialValue FindMaterialValue(std::string_view name) {
    return static_cast<MaterialValue>(std::find(std::begin(kNames), std::end(kNames), name) - std::begin(kNames));
}

bool MaterialValues::Set(MaterialValue value, Vec4 to) {
    const Vec4* old = Find(value);
    if (value == MaterialValue::None || (old && *old == to)) return false;
    present |= 1u << static_cast<int>(value);
    values[static_cast<std::size_t>(value)] = to;
    return true;
}

Vec4 Material::GetValue(MaterialValue value) const {
    if (const Vec4* found = values.Find(value)) return *found;
    if (value == MaterialValue::Color) return {1, 1, 1, 1};
    const bool isFactor =
        value == MaterialValue::Value || (value == MaterialValue::Saturation && shade != Shade::Shift);
    return {isFactor ? 1.0f : 0.0f, 0, 0, 0};
}

Vec4 Material::GetValue(std::string_view name) const {
    return GetValue(FindMaterialValue(name));
}

void Material::SetValue(std::string_view name, Vec4 value) {
    if (values.Set(FindMaterialValue(name), value)) Renderer::MaterialChanged(*this);
}
