#pragma once

/// True if a request whose command `isMeant` accepts waits for its answer, or waits to be sent. Requests that were sent
/// directly by `NetMgr::Send` don't count.
bool IsAnyRequestWaiting(bool (*isMeant)(int cmd));
