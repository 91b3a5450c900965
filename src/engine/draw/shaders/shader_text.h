#pragma once

#include <string>

enum class ShaderLevel : unsigned char;

// What runs on the graphics processor, one text for all levels.
std::string VertexShaderText(ShaderLevel level);
std::string PixelShaderText(ShaderLevel level);
