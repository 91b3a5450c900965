#pragma once

#include <string_view>

/// Keys by their label, not by their position. For letters and digits, use the lower-case character: Key('q').
enum class Key : int {
    Backspace = 8,
    Tab = 9,
    Enter = 13,
    Back = 27,  ///< Escape, or the back key of a phone
    Space = 32,
    Delete = 127,
    F1 = 0x4000003A,
    Home = 0x4000004A,
    PageUp,
    End = 0x4000004D,
    PageDown,
    Right,
    Left,
    Down,
    Up,
    LeftControl = 0x400000E0,
    LeftShift,
    LeftAlt,
    RightControl = 0x400000E4,
    RightShift,
    RightAlt,
    RightMouseButton = 0x40001000,  ///< handled like a key, because only the left button acts as a finger
};

class Keys {
public:
    /// False on a phone, where the system shows a keyboard on the screen while the player edits a text.
    static bool HasKeyboard();
    static bool IsHeld(Key key);
    static bool WasPressed(Key key);   ///< in this frame
    static bool WasReleased(Key key);  ///< in this frame
    /// Returns the key with this name on the keyboard: "A", "Escape", "Left Ctrl". Returns Key(0) if there is none.
    static Key ByName(std::string_view name);
};
