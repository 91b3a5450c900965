/*
 * Keeps one `DebugSetting` for the whole program, built on first use from a main asset and the
 * assets of a folder. `Merge` combines them, and `SetLogConfig` uses it again to apply further
 * settings later. Within the merged list, the item that was added last for a developer wins.
 */
#include "engine/base/debug_setting.h"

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
    // Without a main asset, an empty setting takes its place, so that the merges below always have
    // a target.
    if (!setting) setting = std::make_shared<DebugSetting>();
    return setting;
}

// Replaces by developer name: [a, b] merged with [b2, c], where b2 has the name of b, gives [a,
// b2, c]. `setting` must not be `main` itself, because the loop reads one list while it changes
// the other.
void Merge(DebugSetting& main, const DebugSetting& setting) {
    for (const LogColorConfigItem& item : setting.logColorConfigItemList) {
        std::erase_if(main.logColorConfigItemList,
                      [&](const auto& old) { return old.developerName == item.developerName; });
        main.logColorConfigItemList.push_back(item);
    }
}
}  // namespace

DebugSetting& DebugSetting::Instance() {
    // The initialiser runs once, even if several threads arrive together. Folder assets are merged
    // in the order in which they are returned, so later ones override earlier ones and the main
    // asset.
    static const std::shared_ptr<DebugSetting> instance = [] {
        auto setting = LoadMain();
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
