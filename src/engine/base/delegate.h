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

/// Returns the address of the complete object, even if `owner` points to one of its polymorphic base classes.
template <class Owner>
const void* WholeOwner(const Owner* owner) {
    if constexpr (std::is_polymorphic_v<Owner>) {
        return dynamic_cast<const void*>(owner);
    } else {
        return owner;
    }
}

/// Identifies a callback for comparisons: by its owner and method, or by the token of a lambda.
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
    /// Sets the second number to a value that no method pointer contains, so that a lambda never equals a method.
    static Identity OfLambda(const void* owner, std::uint64_t token) { return {owner, {token, ~std::uint64_t{0}}}; }
};

/// If the owner is a scene object or component, returns its id, so that the callback expires with it. Otherwise returns
/// an empty id.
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

/// The function behind a callback, shared by all copies of the callback.
struct Body {
    virtual ~Body() = default;
};
template <class R, class... Args>
struct TypedBody : Body {
    virtual R Call(Args... args) = 0;
};
template <class F, class R, class... Args>
struct BodyOf final : TypedBody<R, Args...> {
    explicit BodyOf(F function) : function(std::move(function)) {}
    R Call(Args... args) override {
        if constexpr (std::is_void_v<R>) {
            function(std::forward<Args>(args)...);
        } else {
            return function(std::forward<Args>(args)...);
        }
    }
    F function;
};
}  // namespace delegate_detail

/// The part of `Delegate` that does not depend on the signature. It is separate so that it is compiled only once.
class AnyDelegate {
public:
    using Identity = delegate_detail::Identity;

    bool Expired() const { return owner != RefId() && !owner.Target(); }
    const Identity& Who() const { return identity; }
    /// Returns the callback's id, which its copies share. Events use it to remove a subscription.
    std::uint64_t Token() const { return token; }
    delegate_detail::Body* Body() const { return body.get(); }
    friend bool operator==(const AnyDelegate& a, const AnyDelegate& b) { return a.identity == b.identity; }

protected:
    AnyDelegate() = default;
    AnyDelegate(const Identity& identity, RefId owner) : identity(identity), owner(owner) {}
    /// For lambdas: a lambda equals only its own copies.
    AnyDelegate(const void* owner, RefId weakOwner) : identity(Identity::OfLambda(owner, token)), owner(weakOwner) {}
    void Do(std::unique_ptr<delegate_detail::Body> newBody);

private:
    std::uint64_t token = delegate_detail::NextToken();
    Identity identity;
    RefId owner;
    std::shared_ptr<delegate_detail::Body> body;
};

template <class Signature>
class Delegate;

/// A callback that can be compared: two are equal if they have the same owner and method. If the owner is a scene
/// object, a component, or a facet of one that has a virtual function, the callback expires when the owner is
/// destroyed. Use a member of this type for an event that needs only one handler.
template <class R, class... Args>
class Delegate<R(Args...)> : public AnyDelegate {
public:
    Delegate() = default;
    Delegate(std::nullptr_t) {}

    template <class Owner, class Method>
        requires std::is_member_function_pointer_v<Method>
    Delegate(Owner* owner, Method method)
        : AnyDelegate(Identity::Of(delegate_detail::WholeOwner(owner), method), delegate_detail::WeakOwner(owner)) {
        Keep([owner, method](Args... args) { return (owner->*method)(std::forward<Args>(args)...); });
    }

    Delegate(R (*function)(Args...)) : AnyDelegate(function ? Identity::Of(nullptr, function) : Identity(), RefId()) {
        if (function) Keep(function);
    }

    template <class F>
        requires(std::is_class_v<F> && !std::is_same_v<F, Delegate> && std::is_invocable_r_v<R, F&, Args...>)
    Delegate(F function) : AnyDelegate(nullptr, RefId()) {
        if constexpr (requires { function == nullptr; }) {
            if (function == nullptr) return;
        }
        Keep(std::move(function));
    }

    /// Takes a lambda that belongs to `owner`, and expires like the callbacks above.
    template <class Owner, class F>
        requires(std::is_invocable_r_v<R, F&, Args...> && !std::is_member_function_pointer_v<F>)
    Delegate(Owner* owner, F function)
        : AnyDelegate(delegate_detail::WholeOwner(owner), delegate_detail::WeakOwner(owner)) {
        Keep(std::move(function));
    }

    explicit operator bool() const { return Body() && !Expired(); }

    /// Calls the function; returns a default value if the callback is empty or expired.
    R operator()(Args... args) const {
        if (!*this) return R();
        return Call(*this, std::forward<Args>(args)...);
    }
    /// Calls a callback that must have this signature and must not be empty.
    static R Call(const AnyDelegate& callback, Args... args) {
        return static_cast<delegate_detail::TypedBody<R, Args...>*>(callback.Body())->Call(std::forward<Args>(args)...);
    }

private:
    template <class F>
    void Keep(F function) {
        Do(std::make_unique<delegate_detail::BodyOf<F, R, Args...>>(std::move(function)));
    }
};
