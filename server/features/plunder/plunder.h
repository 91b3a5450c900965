#pragma once

#include "server/feature.h"

namespace ServerSave {
class Plunder;  // of "server/features/plunder/plunder.pb.h"
}

namespace Server {

/// What the attacker gains or loses by a fight with so many stars; the rule is that of the client.
int TrophyChange(Tables& tables, int own, int enemy, unsigned stars, unsigned streak);

/// The player's record, with the wins of an earlier day forgotten.
ServerSave::Plunder& PlunderOfToday(Call& call);

}  // namespace Server
