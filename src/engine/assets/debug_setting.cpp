/*
 * Gives log messages the colour that a developer's module has in the settings. The first use of
 * the instance loads the main settings and merges the extra files into them; SetLogConfig later
 * changes that same object. Debug::Log looks the colour up for each message, so a change shows
 * from the next message on.
 */
#include "engine/assets/debug_setting.h"

#include "engine/base/debug.h"
#include "engine/base/describe.h"
#include "engine/base/json.h"

namespace {
const AssetReader reader{typeid(DebugSetting), ".json", [](std::string_view, std::string_view, std::string bytes) {
                             auto setting = std::make_shared<DebugSetting>();
                             ReadJson(static_cast<DebugSetting*>(setting.get()),
                                      describe_detail::TypeOf<DebugSetting>(), bytes);
                             return AssetPtr(setting);
                         }};

std::shared_ptr<DebugSetting> LoadMain() {
    auto setting = LoadResource<DebugSetting>("DebugAddOnSettings");
    if (!setting) setting = std::make_shared<DebugSetting>();
    return setting;
}

// Replaces a developer's entry as a whole. If `main` has colours for "ui" and "net" and the new
// entry names only "ui", then "net" loses its colour.
void Merge(DebugSetting& main, const DebugSetting& setting) {
    for (const LogColorConfigItem& item : setting.logColorConfigItemList) {
        std::erase_if(main.logColorConfigItemList,
                      [&](const auto& old) { return old.developerName == item.developerName; });
        main.logColorConfigItemList.push_back(item);
    }
}

std::string ToHex(Color color) {
    std::string text = "#";
    // Leaves out alpha and rounds down: 0.5 becomes 127, written as "7f".
    for (const float part : {color.r, color.g, color.b}) {
        text += TextOf(static_cast<int>(Clamp01(part) * 255), "x2");
    }
    return text;
}

std::string ColorOf(std::string_view developer, std::string_view module) {
    std::string color;
    // Names must match exactly, including case. The last match wins, and without one the text
    // stays empty.
    for (const LogColorConfigItem& item : DebugSetting::Instance().logColorConfigItemList) {
        if (item.developerName != developer) continue;
        for (const ModuleColor& entry : item.moduleColorList) {
            if (entry.moduleName == module) color = ToHex(entry.color);
        }
    }
    return color;
}
}  // namespace

DebugSetting& DebugSetting::Instance() {
    // Holding the pointer here keeps the asset alive even if the caches drop it.
    static const std::shared_ptr<DebugSetting> instance = [] {
        auto setting = LoadMain();
        // The files come sorted by path, so if two name the same developer, the later path wins.
        for (const AssetPtr& extra : LoadFolder("DebugAddOn", typeid(DebugSetting))) {
            Merge(*setting, static_cast<const DebugSetting&>(*extra));
        }
        return setting;
    }();
    return *instance;
}

void DebugSetting::SetLogConfig(const DebugSetting& setting) {
    Merge(Instance(), setting);
}

void Debug::Log(std::string_view developerName, std::string_view moduleName, const FormatValue& message,
                LogFontSize size) {
    Log(developerName, moduleName, message, nullptr, size);
}
void Debug::Log(std::string_view developerName, std::string_view moduleName, const FormatValue& message,
                const RefTarget* context, LogFontSize size) {
    DoLog(message, context, developerName, moduleName, ColorOf(developerName, moduleName), size);
}
