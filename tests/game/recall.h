#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/kept.h"

/// Checks that everything the player was shown is still there after an interruption: purse, balls, progress, all `Kept`
/// facts. Create it when the server has answered everything, and call `Look` after each touch that has no reply yet.
class Recall {
public:
    explicit Recall(Shown now = Shown::Now());
    void Look(Shown now = Shown::Now());

    /// Fails the test if something is lost, or if a request without a reply was booked only in part. With
    /// HAND_RECALLS=tell, only prints what is lost. `answered` is what the player would have seen after the replies, if
    /// that is known.
    void Expect(const Shown& now, const std::string& afterWhat, const std::vector<int>& requests,
                const std::optional<Shown>& answered = {}) const;
    /// Describes what `Expect` would call lost; empty if nothing is.
    std::string WhatIsLost(const Shown& now, const std::vector<int>& requests,
                           const std::optional<Shown>& answered = {}) const;

    /// Returns the commands by which the server may have booked something, among the messages since `Game::ForgetSent`
    /// from this index on. Reports do not count: none is ever lost.
    static std::vector<int> RequestsSent(std::size_t from = 0);
    /// Counts the requests that pay or grant something.
    static std::ptrdiff_t CountBookings(const std::vector<int>& requests);
    /// Counts the requests from this index on that are sent one at a time, each after the reply to the one before.
    /// These are all requests by which the player pays or claims, but not those by which the game counts what a board
    /// has yielded.
    static std::ptrdiff_t CountInQueue(std::size_t from = 0);

    /// With JOURNEY_KILLS=FOLDER, checks in every journey what a kill would leave of each request that was just made,
    /// before the server receives it and after. The folder remembers which commands were tried.
    static void KillDuringJourney(void (*deliver)());

private:
    std::vector<Shown> seen;
};
