// Passes replies with arbitrary content to the client. It must not crash, or count a reply as successful if its message
// is unreadable.
// To run: tests/fuzz/run replies

#include <cstdlib>

#include "engine/base/debug.h"
#include "net/net_api.h"
#include "protocol/messages.h"
#include "protocol/msg_data.h"
#include "protocol/print.h"
#include "protocol/reply_rules.h"

extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
    static const std::vector<int> commands = [] {
        std::vector<int> known;
        for (int cmd = 0; cmd < 100'000; ++cmd) {
            if (FindReplyRow(cmd)) known.push_back(cmd);
        }
        return known;
    }();
    Debug::Enabled = false;
    if (size == 0) return 0;
    MsgData frame{.cmd = commands[data[0] % commands.size()], .flow = 1, .data = std::string(data + 1, data + size)};
    const Reply reply = NetAPI::OnReceiveData(frame);
    if (reply) MessageLogText(*reply.Message());
    if (frame.isSucceed && !reply && !FindReplyRow(frame.cmd)->message.empty()) std::abort();
    return 0;
}
