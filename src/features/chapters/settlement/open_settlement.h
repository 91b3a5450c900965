#pragma once

/// A win until the player has left its settlement. What he has not taken by then is kept with the chapters, and booked
/// after the next login if the game ends before.
class OpenSettlement {
public:
    /// Takes gems for something in it. The server hears of them with the rest.
    static void Pay(int gems);
    /// Grants and reports what he has taken.
    static void Book();
    static void Save();
    static void BookSaved();
};
