#pragma once

#include <any>
#include <concepts>
#include <cstdint>
#include <type_traits>
#include <utility>

#include "engine/base/delegate.h"

/// A function that a timer calls at its end. It may take the timer's data as a parameter. If it belongs to a scene
/// object or component, it is not called after its owner is destroyed.
class TimerCallBack : public Delegate<void(const std::any&)> {
    using Base = Delegate<void(const std::any&)>;

public:
    using Base::Base;

    template <std::invocable F>
        requires(!std::invocable<F, const std::any&>)
    TimerCallBack(F action) {
        if constexpr (requires { action == nullptr; }) {
            if (action == nullptr) return;
        }
        Base::operator=(WithoutData(std::move(action)));
    }
    template <class Owner, std::invocable F>
    TimerCallBack(Owner* owner, F action) : Base(owner, WithoutData(std::move(action))) {}
    template <class Owner, class Class>
    TimerCallBack(Owner* owner, void (Class::*method)())
        : Base(owner, [owner, method](const std::any&) { (owner->*method)(); }) {}

private:
    template <class F>
    static auto WithoutData(F action) {
        return [action = std::move(action)](const std::any&) mutable { action(); };
    }
};

/// Converts to milliseconds and drops the fraction.
std::int64_t ToMilliseconds(float seconds);

/// One countdown. All timestamps are in milliseconds of the server clock.
struct TimerData {
    int onlyID = 0;
    bool loop = false;     ///< starts again after each period
    bool pause = false;    ///< if true, the timer does not fire, but its countdown goes on
    bool running = false;  ///< false once the timer has ended or is closed
    std::int64_t startTimestamp = 0;
    std::int64_t endTimestamp = 0;
    std::int64_t totalTime = 0;  ///< length of a period
    std::any data;
    TimerCallBack callBack;

    void InitializeWithSecond(int id, float seconds, TimerCallBack action, std::any param, bool isLoop);
    void InitializeWithMillisecond(int id, std::int64_t milliseconds, TimerCallBack action, std::any param,
                                   bool isLoop);
    void RefreshRuning();
    /// Restarts the period from now.
    void Reset();
    /// Moves the end of the timer by `milliseconds`. If the timer has ended, only logs an error.
    void IncreaseTime(std::int64_t milliseconds);
    std::int64_t GetRemainTimeToLong() const;
    float GetRemainTimeToFloat() const;
};
