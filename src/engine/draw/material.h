#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string_view>

#include "engine/assets/asset.h"
#include "engine/base/math.h"
#include "engine/draw/geometry.h"

/// A value that materials and drawables know by name, such as "_Hue".
enum class MaterialValue : std::uint8_t {
    Color,
    Hue,
    Saturation,
    Value,
    Lightness,
    Center,
    SliderX,
    SliderY,
    Slider,
    Rect,
    Percent,
    WaveDelay,
    OutlineColor,
    OutlineWidth,  ///< of a label, as a part of its font size
    Count,
    None = Count,
};
MaterialValue FindMaterialValue(std::string_view name);

/// Some values, each set or not.
class MaterialValues {
public:
    /// Null while nobody has set it.
    const Vec4* Find(MaterialValue value) const {
        return present >> static_cast<int>(value) & 1 ? &values[static_cast<std::size_t>(value)] : nullptr;
    }
    bool Set(MaterialValue value, Vec4 to);  ///< false: it was so already

private:
    std::uint32_t present = 0;
    std::array<Vec4, static_cast<std::size_t>(MaterialValue::Count)> values;
};

/// A named way to colour pictures, such as {"shade": "Recolour", "_Hue": 30}. Shared by all that use it; a drawable can
/// override single values or get a copy.
class Material : public Asset {
public:
    explicit Material(Shade shade = Shade::Normal) : shade(shade) {}

    Shade GetShade() const { return shade; }
    /// Until somebody sets it, a value is the one that changes nothing.
    Vec4 GetValue(MaterialValue value) const;
    /// Changes everything that uses the material.
    void SetValue(std::string_view name, Vec4 value);
    void SetValue(std::string_view name, float value) { SetValue(name, {value, 0, 0, 0}); }
    std::shared_ptr<Material> Copy() const { return std::make_shared<Material>(*this); }

private:
    Shade shade;
    MaterialValues values;
};
