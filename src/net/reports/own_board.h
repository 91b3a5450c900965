#pragma once

enum class GameState : int;

/// Saves the board of a festival, a chapter or a raid on this device, because the server does not store it. Saves every
/// ten seconds, and soon after important changes (see `SaveSoon`). Saves nothing while reports are held back (see
/// `HeldReports`): if they were dropped, the board would contain changes that the server does not know.
class OwnBoard {
public:
    /// How the board of a map is saved. Define a constant in the folder of the map's feature. If `isReady` is set, the
    /// board is only saved while it returns true and the countdowns are known.
    struct Writer {
        Writer(GameState map, void (*save)(), bool (*isReady)() = nullptr);
    };

    /// Saves the board at the end of this frame, if possible. Call this after changes that must not wait for the
    /// regular save, such as payments and rewards.
    static void SaveSoon();
    /// Saves the board at once. If that fails, the player is told.
    static void Save();
    /// True if the board must not be saved now, because reports are held back (see `HeldReports`). Check this before
    /// each save.
    static bool IsHeldBack();

    static constexpr float kLongestUnsaved = 10;  ///< seconds
};
