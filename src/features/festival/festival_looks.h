#pragma once

#include <memory>

#include "engine/base/math.h"

class Label;
class Picture;

/// What the festival's windows show alike.
namespace FestivalLooks {

inline constexpr Color RED_COLOR{0.92941177f, 0.27450982f, 0.52156866f, 1};
inline constexpr Color NORMOL_COLOR{0.9490196f, 0.9529412f, 0.89411765f, 1};

void ColourPrice(Label& price, bool canPay);
/// The emblem of the pass, golden for its owner.
std::shared_ptr<Picture> Emblem();
/// The month's tickets: 1 to 3 are ever larger bundles, 4 is the icon.
std::shared_ptr<Picture> Ticket(int kind = 4);
/// Opens the sale of levels, or says that none is left.
void OfferLevels();
void SayHighestLevel();

}  // namespace FestivalLooks
