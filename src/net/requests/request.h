#pragma once

#include <functional>
#include <memory>
#include <type_traits>

#include "net/requests/callback.h"

/// How a request has ended. True if the server agreed and sent a `T`; only then may `->` and `*` be used.
template <class T = google::protobuf::Message>
struct Answer {
    explicit operator bool() const { return isSucceed; }
    const T& operator*() const { return reply.As<T>(); }
    const T* operator->() const { return &reply.As<T>(); }
    /// Returns the message even if the server refused, so that its status can be read. Null if no message came or it
    /// could not be read.
    const T* Message() const { return dynamic_cast<const T*>(reply.Message()); }
    /// True if the request could not be sent, or if the connection ended first. The server may or may not have carried
    /// it out.
    bool IsLost() const { return msgID < 0; }

    int msgID = -1;
    Reply reply;
    bool isSucceed = false;
};

/// The part of `Request<T>` that does not depend on `T`.
class RequestGuard {
public:
    bool IsWaiting() const;
    /// Allows another request although the current one has no answer yet, for example when a pooled owner is reused.
    /// The handler of the current request still runs.
    void Release() { waiting.reset(); }

protected:
    /// `replyType` is null if any reply will do.
    bool Start(int cmd, const google::protobuf::Message* message, const std::type_info* replyType, Callback handler,
               std::function<void()> beforeItLeaves = nullptr);

private:
    std::weak_ptr<bool> waiting;  ///< the request owns the flag, so this guard may be destroyed before the reply comes
};

/// Sends one request at a time: while it waits for its answer, `Send` does nothing. A request that books something (see
/// `ReplyRow::Books`) is sent only after all earlier bookings have been answered. The handler of a request runs exactly
/// once, with the reply or with a failure. Without a connection, it usually runs before `Send` returns; if the request
/// has to wait for other bookings, it runs later. Leave `T` out if nobody reads the reply.
template <class T = google::protobuf::Message>
class Request : public RequestGuard {
public:
    using Handler = std::function<void(const Answer<T>&)>;

    /// Returns true if the request now waits for its answer. `beforeItLeaves` runs just before the request is sent; if
    /// the request is never sent, it does not run.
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

/// Sends a request that may overlap with others of its kind. As in `Request`, the handler runs exactly once.
template <class T = google::protobuf::Message>
bool Ask(int cmd, const google::protobuf::Message& message, typename Request<T>::Handler handler) {
    return Request<T>().Send(cmd, message, std::move(handler));
}
template <class T = google::protobuf::Message>
bool Ask(int cmd, typename Request<T>::Handler handler) {
    return Request<T>().Send(cmd, std::move(handler));
}
