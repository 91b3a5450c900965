#pragma once

#include <any>
#include <functional>
#include <memory>
#include <typeinfo>

namespace google::protobuf {
class Message;
}

/// What the server sent: a message, or none when it sent none or nobody could read it.
class Reply {
public:
    Reply() = default;
    explicit Reply(std::shared_ptr<const google::protobuf::Message> message) : message(std::move(message)) {}

    explicit operator bool() const { return message != nullptr; }
    const google::protobuf::Message* Message() const { return message.get(); }

    /// The message as this type. If it is none, or of another type, the handler that asks ends with an error.
    template <class T>
    const T& As() const {
        if (const auto* expected = dynamic_cast<const T*>(message.get())) return *expected;
        FailToRead(typeid(T));
    }

private:
    [[noreturn]] void FailToRead(const std::type_info& expected) const;
    std::shared_ptr<const google::protobuf::Message> message;
};

/// Hears of a reply by the number of its request, of a push by its command. Runs on the main thread.
using Callback = std::function<void(int msgID, const Reply& response, bool isSucceed)>;

/// Somebody who waits for a message, and once it is there, the message.
struct CallbackData {
    int msgID = 0;  ///< number of the request; of a push its command
    int cmd = 0;    ///< of the request, later of the reply
    Reply msg;
    bool isSucceed = false;
    Callback callback;
    std::any callbackParam;  ///< the sender's own
    bool isWatched = false;  ///< the handler also hears, with number -1, that no reply can come any more
};
