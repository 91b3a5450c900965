#pragma once

#include <string>

#include "server/frame/call.h"

namespace GameProto {
class Mail_data;
}

namespace Server {

struct Letter {
    std::string titleCn, titleEn, contentCn, contentEn;
    Items gifts;  ///< booked when the player takes them
};

/// Puts a mail into the player's box. Change the result for text ids, their numbers or another type of mail.
GameProto::Mail_data& SendMail(Call& call, const Letter& letter);

/// For a paid track that arrives after its activity: what it would have given by then.
void SendLateRewards(Call& call, const Items& rewards);

}  // namespace Server
