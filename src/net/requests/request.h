#pragma once

#include <functional>
#include <memory>
#include <type_traits>

#include "net/requests/callback.h"

/// The result of a request. True if the request succeeded; only then may `->` and `*` be used.
template <class T = google::protobuf::Message>
struct Answer {
    explicit operator bool() const { return isSucceed; }
    const T& operator*() const { return reply.As<T>(); }
    const T* operator->() const { return &reply.As<T>(); }
    /// Returns the message even if the server refused, so that its status can be read. Null if no message came or it
    /// could not be read.
    const T* Message() const { return dynamic_cast<const T*>(reply.Message()); }
    /// True if the request could not be sent, or if the connection ended before the answer came. The server may have
    /// carried out the request all the same.
    bool IsLost() const { return msgID < 0; }

    int msgID = -1;
    Reply reply;
    bool isSucceed = false;
};

/// The part of `Request<T>` that does not depend on `T`.
class RequestGuard {
public:
    /// True while the last request waits for its answer. Call this only to decide whether an action must be ignored,
    /// not to draw something: during a tap, true also means that the player now waits for the answer.
    bool IsWaiting() const;
    /// Allows another request although the current one has no answer yet, for example when a window is opened again.
    /// The handler of the current request still runs.
    void Release() { waiting.reset(); }

protected:
    /// `replyType` is null if any reply will do.
    bool Start(int cmd, const google::protobuf::Message* message, const std::type_info* replyType, Callback handler,
               std::function<void()> beforeItLeaves = nullptr);

private:
    /// true while the last request waits for its answer; the request's handler owns this flag
    std::weak_ptr<bool> waiting;
};

/// Sends one request at a time: `Send` does nothing while the previous request waits for its answer. Otherwise, the
/// handler runs once, with the reply or with a failure. Without a connection, it can run before `Send` returns. If a
/// request for data is lost while the game loads, it is sent again after a silent reconnect, and its handler runs
/// again. Bookings (see `ReplyRow::Books`) wait until all earlier bookings have been answered, unless their row has
/// `settledBy`. `T` is the type of the reply; leave it out if nobody reads the reply.
template <class T = google::protobuf::Message>
class Request : public RequestGuard {
public:
    using Handler = std::function<void(const Answer<T>&)>;

    /// Returns false if the previous request still waits for its answer, or if this one has failed at once.
    /// `beforeItLeaves` runs just before the request is sent, which can be after this call.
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

/// Sends a request even if earlier ones of the same kind still wait for their answers. The handler runs as in
/// `Request`.
template <class T = google::protobuf::Message>
bool Ask(int cmd, const google::protobuf::Message& message, typename Request<T>::Handler handler) {
    return Request<T>().Send(cmd, message, std::move(handler));
}
template <class T = google::protobuf::Message>
bool Ask(int cmd, typename Request<T>::Handler handler) {
    return Request<T>().Send(cmd, std::move(handler));
}
/// A request with a price needs a `Request`, or `Awaited` around its handler. Otherwise, a second tap would pay again.
template <class T = google::protobuf::Message, class... Arguments>
    requires(requires { typename Arguments::Price; } || ...)
bool Ask(int cmd, const Arguments&... arguments) = delete;
