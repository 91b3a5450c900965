#pragma once

#include <string>

#include "server/frame/call.h"

namespace GameProto {
class Mail_data;
}

namespace Server {

struct Letter {
    std::string titleCn, titleEn, contentCn, contentEn;
    Items gifts;  ///< granted when the player takes them from the mail
};

/// Sends a mail and returns it, so that the caller can set more fields.
GameProto::Mail_data& SendMail(Call& call, const Letter& letter);

/// Mails the rewards of a purchase that arrived only after its activity had ended.
void SendLateRewards(Call& call, const Items& rewards);

/// Mails the rewards that the player had not claimed when an activity ended. Does nothing if there are none. `name` is
/// the id of the activity's name in content/texts.
void SendUnclaimedRewards(Call& call, const Items& rewards, int name);

}  // namespace Server
