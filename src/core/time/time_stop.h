#pragma once

/// Stops the game's time while a window about a lost connection is open. Several windows may do so at the same time.
class TimeStop {
public:
    TimeStop() = default;
    ~TimeStop() { End(); }
    TimeStop(const TimeStop&) = delete;
    TimeStop& operator=(const TimeStop&) = delete;

    void Begin();
    /// Restores the earlier time scale, unless the scale has been set in the meantime, as at the end of a battle.
    void End();

private:
    bool isActive = false;
};
