#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/kept.h"

/// Checks that an interruption, such as a kill or a lost connection, loses nothing that the player was shown:
/// currencies, balls, progress and all other `Kept` facts. Create it when the server has answered everything, and call
/// `Look` after each touch that has no reply yet.
class Recall {
public:
    explicit Recall(Shown now = Shown::Now());
    void Look(Shown now = Shown::Now());

    /// Fails the test if a fact is lost or a request was carried out only in part. With HAND_RECALLS=tell, only prints
    /// the losses. `answered` is what the player would have seen after all replies, if known.
    void Expect(const Shown& now, const std::string& afterWhat, const std::vector<int>& requests,
                const std::optional<Shown>& answered = {}) const;
    /// Returns the description of the losses that `Expect` would report; empty if there are none.
    std::string WhatIsLost(const Shown& now, const std::vector<int>& requests,
                           const std::optional<Shown>& answered = {}) const;

    /// Returns the commands of the requests that may have changed something on the server. Skips the first `from`
    /// messages since `Game::ForgetSent`, and all reports.
    static std::vector<int> RequestsSent(std::size_t from = 0);
    /// Counts the commands that can be bookings, which are requests that move money or goods.
    static std::ptrdiff_t CountBookings(const std::vector<int>& requests);
    /// Counts the sent bookings of the kind that the client sends one at a time. Skips the first `from` messages.
    static std::ptrdiff_t CountInQueue(std::size_t from = 0);

    /// `Game::CatchUp` calls this. With JOURNEY_KILLS=FOLDER, it checks that nothing is lost if the game is killed
    /// before the server receives the waiting requests, or before it replies. Files in the folder record which commands
    /// have been tested. `deliver` must exchange all waiting messages.
    static void KillDuringJourney(void (*deliver)());

private:
    std::vector<Shown> seen;
};
