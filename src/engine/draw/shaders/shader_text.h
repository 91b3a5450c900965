#pragma once

#include <string>

enum class ShaderLevel : unsigned char;

// Return the source of the shaders for a level. All levels share one text, and LEVEL selects the parts that they need.
std::string VertexShaderText(ShaderLevel level);
std::string PixelShaderText(ShaderLevel level);
