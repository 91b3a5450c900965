#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>

#include "engine/draw/geometry.h"

/// The pixel shaders, from the fastest to the slowest. Each can do everything that those before it can. `Faded` makes
/// colours grey, paler or darker; `Colours` can also change the hue.
enum class ShaderLevel : std::uint8_t { Plain, Faded, Text, Colours, Effects };
BOOST_DESCRIBE_ENUM(ShaderLevel, Plain, Faded, Text, Colours, Effects)
ShaderLevel LevelOf(const Geometry& geometry);

/// The shader programs, one for each level.
class Shaders {
public:
    static void Use(ShaderLevel level, const Affine& toView);
    /// Sets the input of `Shade::WaterShadow`. `place` is the part of the water that the shadow picture covers,
    /// `shapes` are the silhouettes that cast shadows, and `noise` distorts the shadows.
    static void SetWater(const Rect& place, const Picture& shapes, const Picture& noise);
};
