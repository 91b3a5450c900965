#pragma once

/// Grants the rewards of a won run. The win is saved, so that the next login can grant them if the game is closed
/// before the player leaves the settlement window.
class OpenSettlement {
public:
    /// Spends gems in the settlement. The server is told when the settlement closes.
    static void Pay(int gems);
    /// Grants and reports the rewards that the player has chosen.
    static void Book();
    static void Save();
    static void BookSaved();
};
