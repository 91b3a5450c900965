#pragma once

#include <optional>
#include <string>
#include <vector>

#include "server/line/spoiler.h"

/// What the server does wrong on purpose, so that tests can see what clients make of it.
struct Switches {
    std::optional<int> status;  ///< refuses the next report with this status
    bool indexError = false;    ///< says at the next report that one is missing
    bool dropBefore = false;    ///< ends the connection instead of storing the next report
    bool dropAfter = false;     ///< ends it after storing the next report, before the answer
    int swallow = 0;            ///< stores so many reports without an answer
    bool isDeaf = false;        ///< hears nothing at all, as behind a broken line
    bool isSilent = false;      ///< does not answer the heartbeat
    bool splits = false;        ///< sends every byte by itself
    int joins = 0;              ///< answers reports in groups of so many

    int dropAt = 0;              ///< ends the connection when this command comes next
    bool isGameDown = false;     ///< ends every new connection at once
    bool isWebDown = false;      ///< has no pages
    std::string heldPage;        ///< does what this web page is asked for, but does not answer yet
    bool isMaintained = false;   ///< version control lets nobody in, and says why
    bool hasUpdate = false;      ///< version control offers a newer version
    bool needsUpdate = false;    ///< version control wants a version that nobody has
    bool announces = false;      ///< has an announcement
    int loggedUser = 0;          ///< version control wants this player's log, so his game keeps writing it
    int loginStatus = 0;         ///< refuses the next login with this status
    int deletesIn = 0;           ///< says at the next login that the account is deleted in so many seconds
    bool hasNoGameData = false;  ///< answers the next request for the game without it

    bool asksIdentity = false;  ///< knows no birthdate of those who have not passed the identity check
    int age = 0;                ///< says at each login that the player is so old
    int identityStatus = 0;     ///< answers the next identity check with this status

    Server::Spoiler spoiler;

    std::vector<int> heard;  ///< the last commands that came
};
