#pragma once

#include <boost/describe/class.hpp>
#include <memory>
#include <string>
#include <vector>

#include "engine/assets/asset.h"
#include "engine/base/math.h"

struct ModuleColor {
    std::string moduleName;
    Color color;
    BOOST_DESCRIBE_CLASS(ModuleColor, (), (moduleName, color), (), ())
};

/// The colours that one developer's modules have in the log.
struct LogColorConfigItem {
    std::string developerName;
    std::vector<ModuleColor> moduleColorList;
    BOOST_DESCRIBE_CLASS(LogColorConfigItem, (), (developerName, moduleColorList), (), ())
};

/// Colours of the log, read from "DebugAddOnSettings.json". The files in the folder "DebugAddOn" can replace the
/// entries of single developers.
class DebugSetting : public Asset {
public:
    std::vector<LogColorConfigItem> logColorConfigItemList;
    BOOST_DESCRIBE_CLASS(DebugSetting, (), (logColorConfigItemList), (), ())

    static DebugSetting& Instance();
    static void SetLogConfig(const DebugSetting& setting);
};
