#pragma once

/// True if a request is still waiting for its answer and `isMeant` returns true for its command. Requests that were
/// sent by `NetMgr::Send` don't count.
bool IsAnyRequestWaiting(bool (*isMeant)(int cmd));

/// True if the game has ignored a tap because of a request that is still waiting for its answer.
bool HasIgnoredATap();
