#pragma once

/// The board of a festival, a chapter or a raid, which only the device has. What the server books for it must find it
/// saved: so it is, at the end of the frame, and every ten seconds in between. While the player only looks at a garden
/// that another device had last, its reports are held back, and so are its saves: else the next load would not do again
/// what nobody has reported.
class OwnBoard {
public:
    /// The server has booked something, or will for certain. Nothing happens on maps that the server has, too.
    static void SaveSoon();
    /// Saves the board at once. A failure is told to the player.
    static void Save();
    /// For all who save something of these boards. A tap that leaves a run saves it all the same.
    static bool IsHeldBack();

    static constexpr float kLongestUnsaved = 10;  ///< seconds
};
