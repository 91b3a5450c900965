#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>

#include "engine/draw/geometry.h"

/// The pixel shader that triangles need; each level includes those before it. With a software renderer, the lower
/// levels are several times faster. `Faded` makes colours grey, paler or darker, which is enough for nearly all changed
/// colours. `Colours` can also change the hue.
enum class ShaderLevel : std::uint8_t { Plain, Faded, Text, Colours, Effects };
BOOST_DESCRIBE_ENUM(ShaderLevel, Plain, Faded, Text, Colours, Effects)
ShaderLevel LevelOf(const Geometry& geometry);

/// The shader programs, one for each level.
class Shaders {
public:
    static void Use(ShaderLevel level, const Affine& toView);
    /// Sets the input for shadows on water: the part of the water that the picture covers, the shapes that cast the
    /// shadows, and the noise that moves them.
    static void SetWater(const Rect& place, const Picture& shapes, const Picture& noise);
};
