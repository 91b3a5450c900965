#include "net/request.h"

#include <boost/core/demangle.hpp>

#include "core/log/debug.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"

namespace {

bool IsOfType(const Reply& reply, const std::type_info* expected) {
    if (!expected) return true;
    const google::protobuf::Message* message = reply.Message();
    if (!message) return false;
    if (typeid(*message) == *expected) return true;
    Debug::LogErrorFormat("the server sent {0} instead of {1}", message->GetTypeName(),
                          boost::core::demangle(expected->name()));
    return false;
}

}  // namespace

bool RequestGuard::IsWaiting() const {
    const auto flag = waiting.lock();
    return flag && *flag;
}

bool RequestGuard::Start(int cmd, const google::protobuf::Message* message, const std::type_info* replyType,
                         Callback handler) {
    if (IsWaiting()) return false;
    const auto flag = std::make_shared<bool>(true);
    waiting = flag;
    const Callback finish = [flag, replyType, handler = std::move(handler)](int msgID, const Reply& reply,
                                                                            bool isSucceed) {
        *flag = false;
        handler(msgID, reply, IsOfType(reply, replyType) && isSucceed);
    };
    if (NetMgr::SendWatched(cmd, message, finish) >= 0) return true;
    finish(-1, Reply(), false);
    return false;
}
