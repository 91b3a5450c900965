#pragma once

#include <algorithm>
#include <atomic>
#include <exception>
#include <memory>
#include <mutex>
#include <optional>
#include <utility>
#include <vector>

#include "engine/base/delegate.h"

/// Names one subscribed lambda, to remove it again.
enum class Subscription : std::uint64_t {};

namespace event_detail {
extern constinit std::atomic<std::int64_t> subscriptions;
/// Events are many and change seldom, so they share a few locks. Each is held only while a pointer is copied.
std::mutex& LockOf(const void* event);
/// Reports an error that cannot travel on because an earlier one of the same raise already does.
void ReportFurtherError(std::exception_ptr error);

template <class R>
struct AnswerOf {
    using Type = std::optional<R>;
    using Kept = Type;
};
template <>
struct AnswerOf<void> {
    using Type = void;
    struct Kept {};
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
class Event<R(Args...)> {
public:
    using Handler = Delegate<R(Args...)>;
    using Answer = typename event_detail::AnswerOf<R>::Type;

    constexpr Event() = default;
    Event(const Event&) {}  // a copy of an object starts without subscribers
    Event& operator=(const Event&) { return *this; }
    ~Event() {
        if (handlers) Replace(nullptr);
    }

    Subscription Add(Handler handler) {
        const auto token = Subscription{handler.Token()};
        Change([&](List& list) { list.push_back(handler); });
        return token;
    }
    template <class Owner, class Method>
    Subscription Add(Owner* owner, Method method) {
        return Add(Handler(owner, method));
    }

    /// Takes away the latest equal subscription; none is no error.
    void Remove(const Handler& handler) {
        Change([&](List& list) {
            const auto found = std::find(list.rbegin(), list.rend(), handler);
            if (found != list.rend()) list.erase(std::next(found).base());
        });
    }
    template <class Owner, class Method>
    void Remove(Owner* owner, Method method) {
        Remove(Handler(owner, method));
    }
    void Remove(Subscription token) {
        Change([&](List& list) {
            std::erase_if(list, [&](const Handler& h) { return h.Token() == static_cast<std::uint64_t>(token); });
        });
    }
    template <class Owner>
    void RemoveOwner(const Owner* owner) {
        Change([&](List& list) { std::erase_if(list, [&](const Handler& h) { return h.BelongsTo(owner); }); });
    }
    void Clear() { Replace(nullptr); }
    /// Replaces all handlers by this one.
    void Set(Handler handler) { Replace(std::make_shared<const List>(1, std::move(handler))); }

    bool HasHandlers() const {
        const auto list = Snapshot();
        return list && std::any_of(list->begin(), list->end(), [](const Handler& h) { return !h.Expired(); });
    }

    Answer operator()(Args... args) {
        const auto list = Snapshot();
        std::exception_ptr error;
        bool expired = false;
        typename event_detail::AnswerOf<R>::Kept answer{};
        if (list) {
            for (const Handler& handler : *list) {
                if (handler.Expired()) {
                    expired = true;
                    continue;
                }
                try {
                    if constexpr (std::is_void_v<R>) {
                        handler(args...);
                    } else {
                        answer = handler(args...);
                    }
                } catch (...) {
                    if (error) {
                        event_detail::ReportFurtherError(std::current_exception());
                    } else {
                        error = std::current_exception();
                    }
                }
            }
        }
        if (expired) DropExpired();
        if (error) std::rethrow_exception(error);
        if constexpr (!std::is_void_v<R>) return answer;
    }

private:
    using List = std::vector<Handler>;

    std::shared_ptr<const List> Snapshot() const {
        std::lock_guard lock(event_detail::LockOf(this));
        return handlers;
    }
    /// Handlers are copied and let go without the lock, since they may own anything, even other events.
    template <class F>
    void Change(F change) {
        for (;;) {
            const auto old = Snapshot();
            auto list = std::make_shared<List>(old ? *old : List());
            change(*list);
            if (Replace(list->empty() ? nullptr : std::move(list), &old)) return;
        }
    }
    /// Does nothing when the list is no longer the expected one.
    bool Replace(std::shared_ptr<const List> list, const std::shared_ptr<const List>* expected = nullptr) {
        std::lock_guard lock(event_detail::LockOf(this));
        if (expected && handlers != *expected) return false;
        Count(list ? list->size() : 0, handlers ? handlers->size() : 0);
        handlers.swap(list);
        return true;
    }
    void DropExpired() {
        Change([](List& list) { std::erase_if(list, [](const Handler& h) { return h.Expired(); }); });
    }
    static void Count(std::size_t now, std::size_t before) {
        if (now != before)
            event_detail::subscriptions += static_cast<std::int64_t>(now) - static_cast<std::int64_t>(before);
    }

    std::shared_ptr<const List> handlers;
};
