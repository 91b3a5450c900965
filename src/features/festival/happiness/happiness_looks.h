#pragma once

#include <memory>
#include <string_view>

#include "engine/base/math.h"

class Image;
class Picture;
class Skeleton;
enum class SelfEvent : int;

/// What the windows of the happiness festival show alike.
namespace HappinessLooks {

constexpr Color kEnough{0.949f, 0.953f, 0.894f, 1}, kTooLittle{0.91764706f, 0.27058825f, 0.5137255f, 1};

std::shared_ptr<Picture> Sprite(std::string_view name);
/// An item's picture, in a square of this side.
void ShowIcon(Image& image, int itemId, float side);
/// Only the two highest rarities glow.
void ShowGlow(Skeleton& above, Skeleton& below, int rarity);
void SayScoreIsShort();
/// Opens a window and counts the press.
void OpenAndCount(std::string_view window, SelfEvent event);

}  // namespace HappinessLooks
