#pragma once

/// What an easter egg on the home map says before it gives anything.
class EasterEggsDialogue {
public:
    static bool IsDialogue() { return false; }  ///< it still has lines to show
};
