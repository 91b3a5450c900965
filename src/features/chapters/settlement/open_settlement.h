#pragma once

/// A win whose settlement the player has not left yet. It is saved with the chapters. If the game ends first, the next
/// login books it.
class OpenSettlement {
public:
    /// Takes gems for an offer of the settlement. They are reported together with the rewards.
    static void Pay(int gems);
    /// Grants and reports the rewards that the player has chosen.
    static void Book();
    static void Save();
    static void BookSaved();
};
