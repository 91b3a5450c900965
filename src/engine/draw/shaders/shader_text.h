#pragma once

#include <string>

enum class ShaderLevel : unsigned char;

// Return the GLSL source for a level. The levels share their source; `#if LEVEL` leaves out what a level does not need.
std::string VertexShaderText(ShaderLevel level);
std::string PixelShaderText(ShaderLevel level);
