#pragma once

#include <optional>
#include <string>
#include <vector>

#include "server/line/spoiler.h"

/// Faults that tests can switch on, to see how clients cope with them.
struct Switches {
    std::optional<int> status;  ///< refuses the next report with this status
    bool indexError = false;    ///< answers the next report by saying that an earlier one is missing
    bool dropBefore = false;    ///< closes the connection instead of booking the next report
    bool dropAfter = false;     ///< closes the connection after booking the next report, before answering
    int swallow = 0;            ///< books this many reports without answering
    bool isDeaf = false;        ///< ignores everything that arrives, as if the connection were broken
    bool isSilent = false;      ///< does not answer the heartbeat
    bool splits = false;        ///< sends each byte separately
    int joins = 0;              ///< answers reports in groups of this size

    int dropAt = 0;              ///< closes the connection when this command arrives
    bool isGameDown = false;     ///< closes every new connection at once
    bool isWebDown = false;      ///< serves neither web pages nor asset packs
    std::string heldPage;        ///< carries out requests for this web page, but delays the answers
    bool isMaintained = false;   ///< version control lets nobody in, and gives the reason
    bool hasUpdate = false;      ///< version control offers a newer version
    bool needsUpdate = false;    ///< version control requires a version that does not exist
    bool announces = false;      ///< offers an announcement
    int loggedUser = 0;          ///< version control asks for this player's log, so the client keeps writing it
    int loginStatus = 0;         ///< refuses the next login with this status
    int deletesIn = 0;           ///< at the next login, announces the account's deletion in this many seconds
    bool hasNoGameData = false;  ///< answers the next request for the game data with an empty reply

    bool asksIdentity = false;  ///< asks players for their identity until they have passed the check
    int age = 0;                ///< at each login, tells the client this age
    int identityStatus = 0;     ///< answers the next identity check with this status

    Server::Spoiler spoiler;

    std::vector<int> heard;  ///< the latest commands that arrived
};
