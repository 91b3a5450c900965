#pragma once

#include <atomic>
#include <exception>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

#include "engine/base/delegate.h"

/// Identifies a handler that was added to an event, so that it can be removed.
enum class Subscription : std::uint64_t {};

namespace event_detail {
extern constinit std::atomic<std::int64_t> subscriptions;

/// The handlers of one event, in the order of subscription.
class Handlers {
public:
    constexpr Handlers() = default;
    Handlers(const Handlers&) {}  // copying an event does not copy its handlers
    Handlers& operator=(const Handlers&) { return *this; }
    ~Handlers() {
        if (list) Clear();
    }

    void Remove(Subscription token);
    void Clear();
    bool HasHandlers() const;

protected:
    using List = std::vector<AnyDelegate>;

    Subscription Append(AnyDelegate&& handler);
    void RemoveLatest(const AnyDelegate::Identity& who);
    void RemoveAllOf(const void* owner);
    void ReplaceAll(AnyDelegate&& handler);

private:
    friend class Raise;
    std::shared_ptr<const List> Snapshot() const;
    template <class F>
    void Change(F change);
    bool Replace(std::shared_ptr<const List> newList, const std::shared_ptr<const List>* expected = nullptr);

    std::shared_ptr<const List> list;
};

/// Iterates over the handlers that were subscribed when the event was raised.
class Raise {
public:
    explicit Raise(Handlers& handlers);
    /// Returns the next handler whose owner still exists, or null.
    const AnyDelegate* Next() {
        while (next != end) {
            const AnyDelegate* handler = next++;
            if (!handler->Expired()) return handler;
            expired = true;
        }
        return nullptr;
    }
    /// Call in a `catch` block: keeps the first exception until all handlers have run, and logs any later one.
    void Fail();
    /// Removes expired handlers, and rethrows the first exception if there was one.
    void End() {
        if (expired || error) Finish();
    }

private:
    void Finish();

    Handlers& handlers;
    std::shared_ptr<const std::vector<AnyDelegate>> list;
    const AnyDelegate* next = nullptr;
    const AnyDelegate* end = nullptr;
    std::exception_ptr error;
    bool expired = false;
};
}  // namespace event_detail

/// Counts the subscriptions to all events, so that a test can find one that was never removed.
inline std::int64_t CountSubscriptions() {
    return event_detail::subscriptions;
}

template <class Signature>
class Event;

/// An event with any number of handlers, which are called immediately and in the order of subscription. If a handler
/// adds or removes others, this takes effect the next time the event is raised. If a handler throws, the others still
/// run, and then the first exception is rethrown. An event with a result type returns the last handler's result, or
/// nullopt without handlers.
template <class R, class... Args>
class Event<R(Args...)> : public event_detail::Handlers {
public:
    using Handler = Delegate<R(Args...)>;
    using Kept = std::optional<std::conditional_t<std::is_void_v<R>, bool, R>>;
    using Answer = std::conditional_t<std::is_void_v<R>, void, Kept>;

    Subscription Add(Handler handler) { return Append(std::move(handler)); }
    template <class Owner, class Method>
    Subscription Add(Owner* owner, Method method) {
        return Append(Handler(owner, method));
    }

    using Handlers::Remove;
    /// Removes the latest subscription that equals `handler`, if there is one.
    void Remove(const Handler& handler) { RemoveLatest(handler.Who()); }
    template <class Owner, class Method>
    void Remove(Owner* owner, Method method) {
        RemoveLatest(Handler(owner, method).Who());
    }
    template <class Owner>
    void RemoveOwner(const Owner* owner) {
        RemoveAllOf(delegate_detail::WholeOwner(owner));
    }
    /// Replaces all handlers by this one.
    void Set(Handler handler) { ReplaceAll(std::move(handler)); }

    Answer operator()(Args... args) {
        event_detail::Raise raise(*this);
        [[maybe_unused]] Kept answer;
        while (const AnyDelegate* handler = raise.Next()) {
            try {
                if constexpr (std::is_void_v<R>) {
                    Handler::Call(*handler, args...);
                } else {
                    answer = Handler::Call(*handler, args...);
                }
            } catch (...) {
                raise.Fail();
            }
        }
        raise.End();
        if constexpr (!std::is_void_v<R>) return answer;
    }
};
