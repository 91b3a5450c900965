#pragma once

/// Commands that developers can run on the device. `AddItem` reports the new object to the server on the home map, the
/// anniversary map and the island, the only boards that the server saves.
class DeviceCommand {
public:
    /// Puts the object on the free cell nearest to the middle of the view. Returns false if there is none.
    static bool AddItem(int id);
    /// Adds a creature or a floating object in the middle of the view. Reports it to the server only on the home map.
    static void AddFloatingObject(int id);
    static void ChapterWin();
    static void ChapterFailed();
};
