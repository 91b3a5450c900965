#pragma once

#include <cstdint>

#include "engine/base/math.h"

/// How much the pixel program of a run of triangles has to know. The simple ones are several times faster where the
/// processor itself draws.
enum class ShaderLevel : std::uint8_t { Plain, Text, All };

/// The few programs of the graphics processor.
class Shaders {
public:
    static void Use(ShaderLevel level, const Affine& toView);

private:
    struct Program {
        unsigned program = 0;
        int matrix = 0, offset = 0;
    };
    static Program Make(ShaderLevel level);
};
