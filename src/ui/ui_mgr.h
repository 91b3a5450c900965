#pragma once

#include <any>
#include <string_view>

class UIBase;

/// Opens and closes windows by name.
class UIMgr {
public:
    /// Null when there is no such window.
    static UIBase* ShowUI(std::string_view name);
    static UIBase* ShowUI(std::string_view name, const std::any& param);
    static void HideUI(std::string_view name);
    static bool IsOpen(std::string_view uiName);
};
