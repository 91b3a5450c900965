#pragma once

#include <functional>

/// Whether the journal holds back what the game reports just now: it does so by itself, while the player only looks at
/// a garden that another device had last.
bool AreReportsHeldBack();

/// For a request that tells of the same deed as a report. It leaves now, or with the reports that are held back; if
/// those are forgotten, so is `tell`.
void TellWithReports(std::function<void()> tell);
