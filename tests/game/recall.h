#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/kept.h"

/// What the player was shown is there after whatever breaks in: purse, balls, progress, all that is `Kept`. It begins
/// when the server has answered everything, and looks again after each touch that has no answer yet.
class Recall {
public:
    explicit Recall(Shown now = Shown::Now());
    void Look(Shown now = Shown::Now());

    /// If an answer was on its way, all that it books is there, or nothing. HAND_RECALLS=tell only writes what is lost.
    /// `answered` is what the player would have seen with it, where that is known.
    void Expect(const Shown& now, const std::string& afterWhat, const std::vector<int>& requests,
                const std::optional<Shown>& answered = {}) const;
    /// What `Expect` would call lost; empty if nothing is.
    std::string WhatIsLost(const Shown& now, const std::vector<int>& requests,
                           const std::optional<Shown>& answered = {}) const;

    /// Commands among the messages since `Game::ForgetSent`, from that one on, by which the server may book something.
    /// Reports do not count: none is ever lost.
    static std::vector<int> RequestsSent(std::size_t from = 0);
    /// How many of them may book something.
    static std::ptrdiff_t CountBookings(const std::vector<int>& requests);
    /// How many messages since then have to wait for each other's answers: all by which the player pays or claims, and
    /// none by which the game counts what a board has given.
    static std::ptrdiff_t CountInQueue(std::size_t from = 0);

    /// With JOURNEY_KILLS=FOLDER every journey does the same: a second game shows what a kill would leave of each
    /// request that has just been made, before the server hears it and after. The folder remembers what was tried.
    static void KillDuringJourney(void (*deliver)());

private:
    std::vector<Shown> seen;
};
