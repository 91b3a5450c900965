#pragma once

class LevelSteps;
struct MsgData;

namespace ServerSave {
class Player;
}

/// Repeats in the save what the client has changed, so that the player finds the game as it was left. A report that the
/// server does not understand changes nothing.
void ApplyReport(const MsgData& report, ServerSave::Player& player, const LevelSteps& levels);
/// The same for the few requests that change something; false for all others.
bool ApplyRequest(const MsgData& request, ServerSave::Player& player);
