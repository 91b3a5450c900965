#pragma once

/// For the handler of a lost request that pays or grants something. Nobody knows whether the server has booked it, so
/// the game fetches its data anew, where it would else reconnect silently and go on with what it has.
void ReloadAfterReconnect();
