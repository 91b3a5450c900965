#pragma once

/// True if `isMeant` accepts the command of any request that is waiting for its answer, or waiting to be sent. Requests
/// that were sent directly by `NetMgr::Send` don't count.
bool IsAnyRequestWaiting(bool (*isMeant)(int cmd));
