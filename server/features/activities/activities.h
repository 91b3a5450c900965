#pragma once

#include "server/feature.h"

namespace Server::Activities {

/// The client's version is never too old for this server.
constexpr const char* kAnyVersion = "0.0.1";

/// All that content/calendar/NAME.json says beside its days.
inline Row Plan(Call& call, const std::string& name) {
    return call.tables.File("calendar/" + name + ".json");
}

void RegisterOffers(Registry& on);
void RegisterCheckIn(Registry& on);
void RegisterSevenDays(Registry& on);
void RegisterPhone(Registry& on);

}  // namespace Server::Activities
