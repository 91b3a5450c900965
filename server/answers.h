#pragma once

#include <string>

struct MsgData;

namespace ServerSave {
class Player;
}

/// The body for a request that only asks or that the game waits for. What the server knows nothing of gets an empty
/// one, which says "nothing there".
std::string AnswerTo(const MsgData& request, const ServerSave::Player& player);
