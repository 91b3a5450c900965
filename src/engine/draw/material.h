#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string_view>

#include "engine/assets/asset.h"
#include "engine/base/math.h"
#include "engine/draw/geometry.h"

/// A value that materials and drawables can set by name, such as "_Hue".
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
    OutlineWidth,  ///< width of a label's outline, as a fraction of the font size
    Count,
    None = Count,
};
MaterialValue FindMaterialValue(std::string_view name);

/// A set of material values, each of which may be unset.
class MaterialValues {
public:
    /// Returns null if the value is not set.
    const Vec4* Find(MaterialValue value) const {
        return present >> static_cast<int>(value) & 1 ? &values[static_cast<std::size_t>(value)] : nullptr;
    }
    bool Set(MaterialValue value, Vec4 to);  ///< returns false if nothing changed

private:
    std::uint32_t present = 0;
    std::array<Vec4, static_cast<std::size_t>(MaterialValue::Count)> values;
};

/// A shade and its values, in JSON for example {"shade": "Recolour", "_Hue": 30}. Drawables share materials. To change
/// a single drawable, call its `SetValue` or give it a `Copy` of the material.
class Material : public Asset {
public:
    explicit Material(Shade shade = Shade::Normal) : shade(shade) {}

    Shade GetShade() const { return shade; }
    /// Returns the value. If it is not set, returns a neutral one, which leaves the picture unchanged.
    Vec4 GetValue(MaterialValue value) const;
    /// Affects all drawables that use the material.
    void SetValue(std::string_view name, Vec4 value);
    void SetValue(std::string_view name, float value) { SetValue(name, {value, 0, 0, 0}); }
    std::shared_ptr<Material> Copy() const { return std::make_shared<Material>(*this); }

private:
    Shade shade;
    MaterialValues values;
};
