#pragma once

/// Starts a timer that fetches all daily data again at midnight UTC, when the server begins a new day. Call this after
/// each load of the game.
void AwaitNewDay();
