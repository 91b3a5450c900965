#include "engine/base/event.h"

#include <algorithm>
#include <array>
#include <cstddef>
#include <functional>
#include <mutex>

#include "engine/base/log.h"

void AnyDelegate::Do(std::unique_ptr<delegate_detail::Body> newBody) {
    body = std::move(newBody);
}

std::uint64_t delegate_detail::NextToken() {
    static constinit std::atomic<std::uint64_t> last{0};
    return ++last;
}

namespace event_detail {
constinit std::atomic<std::int64_t> subscriptions{0};

/// Returns the mutex that guards the event's list of handlers. Several events share a mutex.
static std::mutex& LockOf(const void* event) {
    static constinit std::array<std::mutex, 64> locks;
    return locks[std::hash<const void*>()(event) / alignof(std::max_align_t) % locks.size()];
}

std::shared_ptr<const Handlers::List> Handlers::Snapshot() const {
    std::lock_guard lock(LockOf(this));
    return list;
}

/// Replaces the list and returns true. If `expected` is given but is no longer the current list, returns false and
/// changes nothing.
bool Handlers::Replace(std::shared_ptr<const List> newList, const std::shared_ptr<const List>* expected) {
    std::lock_guard lock(LockOf(this));
    if (expected && list != *expected) return false;
    const std::size_t now = newList ? newList->size() : 0, before = list ? list->size() : 0;
    if (now != before) subscriptions += static_cast<std::int64_t>(now) - static_cast<std::int64_t>(before);
    list.swap(newList);
    return true;
}

/// Applies `change` to a copy of the list, then replaces the list by the copy. Tries again if another thread has
/// replaced the list in the meantime. Don't copy or destroy handlers while the mutex is locked: they may own events
/// that use the same mutex.
template <class F>
void Handlers::Change(F change) {
    for (;;) {
        const auto old = Snapshot();
        auto changed = std::make_shared<List>(old ? *old : List());
        change(*changed);
        if (Replace(changed->empty() ? nullptr : std::move(changed), &old)) return;
    }
}

Subscription Handlers::Append(AnyDelegate&& handler) {
    const auto token = Subscription{handler.Token()};
    if (handler.Body()) Change([&](List& changed) { changed.push_back(handler); });
    return token;
}

void Handlers::RemoveLatest(const AnyDelegate::Identity& who) {
    Change([&](List& changed) {
        const auto found =
            std::find_if(changed.rbegin(), changed.rend(), [&](const AnyDelegate& h) { return h.Who() == who; });
        if (found != changed.rend()) changed.erase(std::next(found).base());
    });
}

void Handlers::Remove(Subscription token) {
    Change([&](List& changed) {
        std::erase_if(changed, [&](const AnyDelegate& h) { return h.Token() == static_cast<std::uint64_t>(token); });
    });
}

void Handlers::RemoveAllOf(const void* owner) {
    Change(
        [&](List& changed) { std::erase_if(changed, [&](const AnyDelegate& h) { return h.Who().owner == owner; }); });
}

void Handlers::Clear() {
    Replace(nullptr);
}

void Handlers::ReplaceAll(AnyDelegate&& handler) {
    Replace(handler.Body() ? std::make_shared<const List>(1, std::move(handler)) : nullptr);
}

bool Handlers::HasHandlers() const {
    const auto handlers = Snapshot();
    return handlers &&
           std::any_of(handlers->begin(), handlers->end(), [](const AnyDelegate& h) { return !h.Expired(); });
}

Raise::Raise(Handlers& handlers) : handlers(handlers), list(handlers.Snapshot()) {
    if (!list) return;
    next = list->data();
    end = next + list->size();
}

void Raise::Fail() {
    if (error) {
        LogException(std::current_exception());
    } else {
        error = std::current_exception();
    }
}

void Raise::Finish() {
    if (expired)
        handlers.Change(
            [](Handlers::List& changed) { std::erase_if(changed, [](const AnyDelegate& h) { return h.Expired(); }); });
    if (error) std::rethrow_exception(error);
}
}  // namespace event_detail
