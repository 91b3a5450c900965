#pragma once

#include "server/feature.h"

namespace Server::Activities {

/// A minimum version that every client satisfies.
constexpr const char* kAnyVersion = "0.0.1";

/// Returns content/calendar/NAME.json, which describes the activity besides its dates.
inline Row Plan(Call& call, const std::string& name) {
    return call.tables.File("calendar/" + name + ".json");
}

void RegisterOffers(Registry& on);
void RegisterCheckIn(Registry& on);
void RegisterSevenDays(Registry& on);
void RegisterPhone(Registry& on);

}  // namespace Server::Activities
