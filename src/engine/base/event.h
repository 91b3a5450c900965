#pragma once

#include <atomic>
#include <exception>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

#include "engine/base/delegate.h"

/// Names one subscribed lambda, to remove it again.
enum class Subscription : std::uint64_t {};

namespace event_detail {
extern constinit std::atomic<std::int64_t> subscriptions;

/// The handlers of one event, in the order of subscription.
class Handlers {
public:
    constexpr Handlers() = default;
    Handlers(const Handlers&) {}  // a copy of an object starts without subscribers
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

/// One walk over the handlers as they were when it began.
class Raise {
public:
    explicit Raise(Handlers& handlers);
    /// The next living handler, or null.
    const AnyDelegate* Next() {
        while (next != end) {
            const AnyDelegate* handler = next++;
            if (!handler->Expired()) return handler;
            expired = true;
        }
        return nullptr;
    }
    /// Keeps the error that is being handled, until the others have run.
    void Fail();
    /// Lets the first error travel on.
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

/// All living subscriptions to events, so that a test can find one that was never removed.
inline std::int64_t CountSubscriptions() {
    return event_detail::subscriptions;
}

template <class Signature>
class Event;

/// Event with any number of handlers, called at once and in the order of subscription. A raise walks the handlers as
/// they were when it began. If one fails the others still run, then the first error travels on to the raiser.
/// With a result type, the last handler's answer counts, and no handler means no answer.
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
    /// Takes away the latest equal subscription; none is no error.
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
