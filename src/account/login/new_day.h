#pragma once

/// Waits for midnight in UTC, when the server begins a new day, and then fetches everything that counts by the day
/// again. Call this after each load of the game.
void AwaitNewDay();
