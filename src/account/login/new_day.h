#pragma once

/// At midnight in UTC the server begins a new day. What counts by the day is then fetched anew, from one list. To be
/// called with each load of the game.
void AwaitNewDay();
