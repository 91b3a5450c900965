#pragma once

/// The board of a festival, a chapter or a raid, which only the device has. What the server books for it must find it
/// saved: so it is, at the end of the frame, and every ten seconds in between.
class OwnBoard {
public:
    /// The server has booked something, or will for certain. Nothing happens on maps that the server has, too.
    static void SaveSoon();
    /// Saves the board at once. A failure is told to the player.
    static void Save();

    static constexpr float kLongestUnsaved = 10;  ///< seconds
};
