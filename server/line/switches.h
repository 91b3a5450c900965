#pragma once

#include <optional>
#include <string>
#include <vector>

#include "server/line/spoiler.h"

/// Faults that tests can switch on, to see how clients cope with them.
struct Switches {
    std::optional<int> status;  ///< refuses the next report with this status
    bool indexError = false;    ///< answers the next report by saying that an earlier one is missing
    bool dropBefore = false;    ///< closes the connection instead of processing the next report
    bool dropAfter = false;     ///< closes the connection after processing the next report, without answering
    int swallow = 0;            ///< processes this many reports without answering
    bool isDeaf = false;        ///< ignores everything that arrives, as if the connection were broken
    bool isSilent = false;      ///< does not answer the heartbeat
    bool splits = false;        ///< sends each byte separately
    int joins = 0;              ///< answers reports in groups of this size

    int dropAt = 0;           ///< closes the connection the next time this command arrives
    bool isGameDown = false;  ///< closes each new connection immediately
    bool isWebDown = false;   ///< serves neither web pages nor asset packs
    /// Part of a web page's path. The server carries out requests for this page, but delays the answers until
    /// `heldPage` changes.
    std::string heldPage;
    bool isMaintained = false;   ///< tells clients that the game is closed for maintenance
    bool hasUpdate = false;      ///< offers clients a newer version
    bool needsUpdate = false;    ///< tells clients that their version is no longer supported
    bool announces = false;      ///< offers an announcement
    int loggedUser = 0;          ///< id of the player whose client is told to upload its log
    int loginStatus = 0;         ///< refuses the next login with this status
    int deletesIn = 0;           ///< at the next login, says that the account will be deleted in this many seconds
    bool hasNoGameData = false;  ///< answers the next request for the game data with an empty reply

    bool asksIdentity = false;  ///< asks players for their identity until they have passed the check
    int age = 0;                ///< the age that the client is told for each player; 0: the real one
    int identityStatus = 0;     ///< answers the next identity check with this status

    Server::Spoiler spoiler;

    std::vector<int> heard;  ///< the latest commands that arrived
};
