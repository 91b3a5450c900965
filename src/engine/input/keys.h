#pragma once

#include <string_view>

/// Keys by what they say; letters and digits are their own small characters: Key('q').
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
    RightMouseButton = 0x40001000,  ///< no finger stands for it
};

class Keys {
public:
    static bool IsHeld(Key key);
    static bool WasPressed(Key key);   ///< in this frame
    static bool WasReleased(Key key);  ///< in this frame
    /// By the name on the keyboard: "A", "Escape", "Left Ctrl". Key(0) when there is none.
    static Key ByName(std::string_view name);
};
