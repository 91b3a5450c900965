#pragma once

#include <array>
#include <cstdint>
#include <cstring>
#include <functional>
#include <memory>
#include <type_traits>

#include "engine/base/ref.h"

namespace delegate_detail {
std::uint64_t NextToken();

/// A class that is made of several bases is one owner, whichever of them names it.
template <class Owner>
const void* WholeOwner(const Owner* owner) {
    if constexpr (std::is_polymorphic_v<Owner>) {
        return dynamic_cast<const void*>(owner);
    } else {
        return owner;
    }
}

/// What makes two callbacks equal: owner and method, or the token of a lambda.
struct Identity {
    const void* owner = nullptr;
    std::array<std::uint64_t, 2> method{};
    friend constexpr bool operator==(const Identity&, const Identity&) = default;

    template <class Pointer>
    static Identity Of(const void* owner, Pointer pointer) {
        Identity identity{owner, {}};
        static_assert(sizeof(pointer) <= sizeof(identity.method));
        std::memcpy(identity.method.data(), &pointer, sizeof(pointer));
        return identity;
    }
    /// The second number is one that no method has.
    static Identity OfLambda(const void* owner, std::uint64_t token) { return {owner, {token, ~std::uint64_t{0}}}; }
};

/// The scene object or component that a callback belongs to, so that it falls silent with its owner.
template <class Owner>
RefId WeakOwner(const Owner* owner) {
    if constexpr (std::is_base_of_v<RefTarget, Owner>) {
        return RefId(owner);
    } else if constexpr (std::is_polymorphic_v<Owner>) {
        return RefId(dynamic_cast<const RefTarget*>(owner));
    } else {
        return {};
    }
}
}  // namespace delegate_detail

template <class Signature>
class Delegate;

/// One callback that can be compared: equal when owner and method are equal. A callback whose owner was a scene
/// object or component that is gone counts as expired. Also serves as the single callback slot that assignment
/// replaces.
template <class R, class... Args>
class Delegate<R(Args...)> {
public:
    Delegate() = default;
    Delegate(std::nullptr_t) {}

    template <class Owner, class Method>
        requires std::is_member_function_pointer_v<Method>
    Delegate(Owner* owner, Method method)
        : identity(delegate_detail::Identity::Of(delegate_detail::WholeOwner(owner), method)),
          owner(delegate_detail::WeakOwner(owner)),
          call([owner, method](Args... args) { return (owner->*method)(std::forward<Args>(args)...); }) {}

    Delegate(R (*function)(Args...)) {
        if (!function) return;
        identity = delegate_detail::Identity::Of(nullptr, function);
        call = function;
    }

    template <class F>
        requires(std::is_class_v<F> && !std::is_same_v<F, Delegate> && std::is_invocable_r_v<R, F&, Args...>)
    Delegate(F function) {
        if constexpr (requires { function == nullptr; }) {
            if (function == nullptr) return;
        }
        identity = delegate_detail::Identity::OfLambda(nullptr, token);
        call = std::move(function);
    }

    /// A lambda that falls silent when this owner is destroyed.
    template <class Owner, class F>
        requires(std::is_invocable_r_v<R, F&, Args...> && !std::is_member_function_pointer_v<F>)
    Delegate(Owner* owner, F function)
        : identity(delegate_detail::Identity::OfLambda(delegate_detail::WholeOwner(owner), token)),
          owner(delegate_detail::WeakOwner(owner)),
          call(std::move(function)) {}

    explicit operator bool() const { return call && !Expired(); }
    bool Expired() const { return owner != RefId() && !owner.Target(); }
    template <class Owner>
    bool BelongsTo(const Owner* someone) const {
        return identity.owner == delegate_detail::WholeOwner(someone);
    }
    /// Tells it from every other callback, equal ones included.
    std::uint64_t Token() const { return token; }

    /// Calls, if there is something to call; an empty slot gives a default result.
    R operator()(Args... args) const {
        if (!*this) return R();
        return call(std::forward<Args>(args)...);
    }
    friend bool operator==(const Delegate& a, const Delegate& b) { return a.identity == b.identity; }

private:
    std::uint64_t token = delegate_detail::NextToken();
    delegate_detail::Identity identity;
    RefId owner;
    std::function<R(Args...)> call;
};
