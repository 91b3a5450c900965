#pragma once

#include <any>
#include <functional>
#include <memory>
#include <typeinfo>

namespace google::protobuf {
class Message;
}

/// A message from the server. Empty if there was none, or if it could not be read.
class Reply {
public:
    Reply() = default;
    explicit Reply(std::shared_ptr<const google::protobuf::Message> message) : message(std::move(message)) {}

    explicit operator bool() const { return message != nullptr; }
    const google::protobuf::Message* Message() const { return message.get(); }

    /// Returns the message as this type. Throws if there is none, or if it has another type.
    template <class T>
    const T& As() const {
        if (const auto* expected = dynamic_cast<const T*>(message.get())) return *expected;
        FailToRead(typeid(T));
    }

private:
    [[noreturn]] void FailToRead(const std::type_info& expected) const;
    std::shared_ptr<const google::protobuf::Message> message;
};

/// Handles a reply or a push, on the main thread. `msgID` is the number of the request or the command of the push; it
/// is negative if no reply came.
using Callback = std::function<void(int msgID, const Reply& response, bool isSucceed)>;

/// A handler that waits for a message. Also holds the message once it has arrived.
struct CallbackData {
    int msgID = 0;  ///< number of the request, or command of the push
    int cmd = 0;    ///< command of the request or push
    Reply msg;
    bool isSucceed = false;
    Callback callback;
    std::any callbackParam;  ///< value of `NetMgr::CurrentCallbackParam` while the handler runs
    bool isWatched = false;  ///< true if the handler also runs when the reply is lost; it then gets -1 as `msgID`
};
