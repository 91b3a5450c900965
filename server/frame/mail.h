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

/// Sends a mail. Use the returned message to set text ids, the numbers in these texts, or another type of mail.
GameProto::Mail_data& SendMail(Call& call, const Letter& letter);

/// Mails the rewards that a paid track would have given, when its purchase arrives after the end of the activity.
void SendLateRewards(Call& call, const Items& rewards);

}  // namespace Server
