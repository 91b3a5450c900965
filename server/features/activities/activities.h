#pragma once

#include "server/feature.h"

namespace Server::Activities {

/// A minimum version that every client satisfies.
constexpr const char* kAnyVersion = "0.0.1";

/// Returns the contents of content/calendar/NAME.json: the activity's dates and its other settings.
inline Row Plan(Call& call, const std::string& name) {
    return call.tables.File("calendar/" + name + ".json");
}

void RegisterOffers(Registry& on);
void RegisterCheckIn(Registry& on);
void RegisterSevenDays(Registry& on);
void RegisterPhone(Registry& on);

}  // namespace Server::Activities
