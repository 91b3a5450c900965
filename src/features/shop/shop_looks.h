#pragma once

#include <memory>
#include <string_view>

#include "engine/base/math.h"

class Image;
class Label;
class Picture;

/// Functions for pictures, prices and labels that the shop's windows and rows share.
namespace ShopLooks {

std::shared_ptr<Picture> Sprite(std::string_view name);
/// Shows the picture in its original size.
void ShowWhole(Image& image, std::string_view name);
/// Makes the price green, or red if the player cannot pay it.
void ColourPrice(Label& price, bool canPay);
/// Makes the label grow and shrink forever.
void Pulse(Label& label);

}  // namespace ShopLooks
