#pragma once

#include "server/feature.h"

namespace Server::Activities {

/// A minimum version that every client satisfies.
constexpr const char* kAnyVersion = "0.0.1";

void RegisterOffers(Registry& on);
void RegisterCheckIn(Registry& on);
void RegisterSevenDays(Registry& on);
void RegisterPhone(Registry& on);

}  // namespace Server::Activities
