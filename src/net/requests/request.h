#pragma once

#include <functional>
#include <memory>
#include <type_traits>

#include "net/requests/callback.h"

/// How a request ended. True if the server agreed and sent a `T`; only then `->` and `*` may be used.
template <class T = google::protobuf::Message>
struct Answer {
    explicit operator bool() const { return isSucceed; }
    const T& operator*() const { return reply.As<T>(); }
    const T* operator->() const { return &reply.As<T>(); }
    /// The answer's message, also that of a refusal, for its status. Null if none came or it could not be read.
    const T* Message() const { return dynamic_cast<const T*>(reply.Message()); }
    /// The send was refused or the connection ended first. The server may or may not have carried it out.
    bool IsLost() const { return msgID < 0; }

    int msgID = -1;
    Reply reply;
    bool isSucceed = false;
};

/// What every `Request<T>` has, whatever its reply.
class RequestGuard {
public:
    bool IsWaiting() const;
    /// Lets the next request go, as when a pooled owner is reused. The handler of the last one still runs.
    void Release() { waiting.reset(); }

protected:
    /// `replyType` is null if any reply will do.
    bool Start(int cmd, const google::protobuf::Message* message, const std::type_info* replyType, Callback handler,
               std::function<void()> beforeItLeaves = nullptr);

private:
    std::weak_ptr<bool> waiting;  ///< the request owns the flag, so a guard may end before its reply comes
};

/// One request at a time: while it waits, `Send` does nothing. One that `Books` leaves when those before it have been
/// answered. The handler of a request runs exactly once, with the reply or with a failure; without a connection, before
/// `Send` returns. Leave `T` out if nobody reads the reply.
template <class T = google::protobuf::Message>
class Request : public RequestGuard {
public:
    using Handler = std::function<void(const Answer<T>&)>;

    /// True if the request now waits for its answer. `beforeItLeaves` does not run if it never does.
    bool Send(int cmd, const google::protobuf::Message& message, Handler handler = nullptr,
              std::function<void()> beforeItLeaves = nullptr) {
        return Start(cmd, &message, ReplyType(), Untyped(std::move(handler)), std::move(beforeItLeaves));
    }
    bool Send(int cmd, Handler handler = nullptr) {
        return Start(cmd, nullptr, ReplyType(), Untyped(std::move(handler)));
    }

private:
    static const std::type_info* ReplyType() {
        return std::is_same_v<T, google::protobuf::Message> ? nullptr : &typeid(T);
    }
    static Callback Untyped(Handler handler) {
        return [handler = std::move(handler)](int msgID, const Reply& reply, bool isSucceed) {
            if (handler) handler({msgID, reply, isSucceed});
        };
    }
};

/// A request that may overlap with others of its kind. Its handler, too, runs exactly once.
template <class T = google::protobuf::Message>
bool Ask(int cmd, const google::protobuf::Message& message, typename Request<T>::Handler handler) {
    return Request<T>().Send(cmd, message, std::move(handler));
}
template <class T = google::protobuf::Message>
bool Ask(int cmd, typename Request<T>::Handler handler) {
    return Request<T>().Send(cmd, std::move(handler));
}
