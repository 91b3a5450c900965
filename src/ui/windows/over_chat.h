#pragma once

#include <string_view>

class UIBase;
class WindowParam;

/// Opens windows that lie above the chat.
class OverChat {
public:
    static bool IsChatOnTop();
    /// Closes the chat if it is the top window.
    static void CheckChatUI();
    /// Closes the chat and opens the window. Use this for windows that lie above the chat, because the chat would stay
    /// open behind them.
    static UIBase* ShowOverChat(std::string_view window);
    static UIBase* ShowOverChat(std::string_view window, const WindowParam& param);
};
