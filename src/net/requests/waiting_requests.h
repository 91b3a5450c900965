#pragma once

/// Whether any request of such a command waits for its answer, whoever has sent it. One that has not left yet counts.
bool IsAnyRequestWaiting(bool (*isMeant)(int cmd));
