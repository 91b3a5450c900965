#pragma once

/// Saves the board of a festival, a chapter or a raid, which only this device has: at the end of each frame in which
/// the server has booked something, and otherwise every ten seconds. Saves nothing while the player only looks at a
/// garden that was last played on another device, because reports are then held back and may be dropped. The next load
/// starts from the old board, and the game makes the same changes and reports again.
class OwnBoard {
public:
    /// Call this when the server has booked something, or certainly will. Does nothing on maps whose board is saved by
    /// the server.
    static void SaveSoon();
    /// Saves the board at once. If that fails, the player is told.
    static void Save();
    /// True if no part of these boards may be saved until the player does something. Check this before each save.
    static bool IsHeldBack();

    static constexpr float kLongestUnsaved = 10;  ///< seconds
};
