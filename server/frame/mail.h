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

/// Mails the rewards of a paid track whose purchase arrived only after the end of the activity.
void SendLateRewards(Call& call, const Items& rewards);

}  // namespace Server
