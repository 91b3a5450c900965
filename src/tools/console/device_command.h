#pragma once

/// What a developer can order on the device. The objects are real ones: the server hears of them.
class DeviceCommand {
public:
    /// Puts the object on the free cell nearest to the middle of the view; false when there is none.
    static bool AddItem(int id);
    /// A creature or a floating object, in the middle of the view.
    static void AddFloatingObject(int id);
    static void ChapterWin();
    static void ChapterFailed();
};
