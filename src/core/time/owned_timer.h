#pragma once

#include <utility>

/// Holds the id of a timer of `TimerMgr`, and closes the timer when it is destroyed or gets another value:
/// `wait = TimerMgr::OpenOneTimerWithSecond(…)` replaces the old timer, `wait = {}` only closes it. A timer that has
/// already run out, or was closed by `TimerMgr::ClearAllTimer`, stays as it is, because ids are never reused.
class OwnedTimer {
public:
    constexpr OwnedTimer(int id = 0) : id(id) {}
    OwnedTimer(OwnedTimer&& other) noexcept : id(std::exchange(other.id, 0)) {}
    OwnedTimer& operator=(OwnedTimer other) noexcept {
        std::swap(id, other.id);
        return *this;
    }
    ~OwnedTimer();
    operator int() const { return id; }

private:
    int id;
};
