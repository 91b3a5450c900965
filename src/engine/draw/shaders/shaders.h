#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>

#include "engine/draw/geometry.h"

/// How much the pixel program of some triangles has to know; each level knows what those before it do. The simple ones
/// are several times faster where the processor itself draws. Faded knows grey and paler or darker colours, which is
/// what nearly all changed colours are; Colours can turn them into others.
enum class ShaderLevel : std::uint8_t { Plain, Faded, Text, Colours, Effects };
BOOST_DESCRIBE_ENUM(ShaderLevel, Plain, Faded, Text, Colours, Effects)
ShaderLevel LevelOf(const Geometry& geometry);

/// The programs of the graphics processor, one for each level.
class Shaders {
public:
    static void Use(ShaderLevel level, const Affine& toView);
    /// For shadows on water: the part of the water that the picture covers, what throws them, and what moves them.
    static void SetWater(const Rect& place, const Picture& shapes, const Picture& noise);
};
