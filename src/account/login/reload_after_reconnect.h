#pragma once

/// After the loss of something that changes what the server has: the game fetches its data anew, where it would else
/// reconnect silently and go on with what it has.
void ReloadAfterReconnect();
