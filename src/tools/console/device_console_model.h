#pragma once

#include <atomic>
#include <functional>
#include <map>
#include <memory>
#include <span>
#include <string>
#include <variant>
#include <vector>

#include "engine/base/event.h"
#include "engine/base/log.h"
#include "engine/base/ordered_map.h"

namespace Universal::QelDevceConsole {

/// One line of the log, as the console keeps it.
struct LogCacheData {
    std::string condition;
    CallStack calls;
    LogKind logType = LogKind::Info;
    int index = 0;

    /// From the log's own function outwards. Made on request, because that is slow.
    std::string stackTrace() const;
};
using LogEntry = std::shared_ptr<const LogCacheData>;

/// The log lines of this run, for the console on the device.
class DeviceConsoleModel {
public:
    static constinit inline Event<void(const LogEntry&)> Event_LogCacheChange;
    static constinit inline std::vector<LogEntry> logCacheList;  ///< what the list shows; it can be cleared
    static std::map<int, LogEntry>& indexLogCacheDict();         ///< everything, for the saved file

    /// Lines are captured from now on.
    static void InitData();
    /// For any thread; does nothing in a game without a console.
    static void LogMessageReceivedThreadedCallBack(std::string_view condition, const CallStack& stackTrace,
                                                   LogKind type);

private:
    static constinit inline std::atomic<bool> isCapturing = false;
};

using CommandValue = std::variant<int, float, std::string>;

struct DeviceConsoleCommandData {
    std::function<void(std::span<const CommandValue> parameterList)> method;
    std::vector<std::string> paramTypeDescription;  ///< "int", "float" or "string" for each parameter
};

/// The console's commands, by their name and "+" with the number of their parameters.
class DeviceConsoleUitl {
public:
    static const OrderedMap<std::string, DeviceConsoleCommandData>& commandDict();
    static std::vector<std::string> GetCommandDropDownList();
    static std::vector<std::string> GetParamTypeDescriptionList(const std::string& cmdName);
    /// A parameter that is not of its type is logged, and nothing runs.
    static void RunAndCheckCommand(const std::string& cmdName, std::span<const std::string> parames);
    /// Throws for a text that is missing or not of its type.
    static std::vector<CommandValue> GetParamTypes(std::span<const std::string> types,
                                                   std::span<const std::string> parames);
};

}  // namespace Universal::QelDevceConsole
