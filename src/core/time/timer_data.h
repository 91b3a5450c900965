#pragma once

#include <any>
#include <concepts>
#include <cstdint>
#include <type_traits>
#include <utility>

#include "engine/base/delegate.h"

/// The function that a timer calls at its end. It receives the data that was given when the timer was opened, but may
/// also be a function without parameters. If it belongs to a scene object or component that is gone, nothing is called.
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
    bool pause = false;    ///< if true, the timer does not fire, although its time runs on
    bool running = false;  ///< true if the end was still ahead at the last check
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
    /// Moves the end of the timer. Logs an error if the timer has ended.
    void IncreaseTime(std::int64_t milliseconds);
    std::int64_t GetRemainTimeToLong() const;
    float GetRemainTimeToFloat() const;
};
