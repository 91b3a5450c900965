#pragma once

/// True if a request whose command `isMeant` accepts is still waiting for its answer. Requests that were sent by
/// `NetMgr::Send` don't count.
bool IsAnyRequestWaiting(bool (*isMeant)(int cmd));
