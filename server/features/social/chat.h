#pragma once

#include "protocol/messages.h"
#include "server/frame/call.h"

namespace Server {

/// Makes a chat message. The speaker's data comes from the save, because a client could send false data. `language` is
/// empty, except in the area's chat.
GameProto::Chat_event LineOf(Call& speaker, const std::string& text, const std::string& language);

/// Returns a `Call` that acts for the bot, and marks the bot as just seen online.
Call Speaker(World& world, Player& bot);

}  // namespace Server
