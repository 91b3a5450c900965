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

/// A log entry in the console.
struct LogCacheData {
    std::string condition;
    CallStack calls;
    LogKind logType = LogKind::Info;
    int index = 0;

    /// Returns the call stack of the log call as text. This is slow.
    std::string stackTrace() const;
};
using LogEntry = std::shared_ptr<const LogCacheData>;

/// The log lines of this run, for the console on the device.
class DeviceConsoleModel {
public:
    static constinit inline Event<void(const LogEntry&)> Event_LogCacheChange;
    /// lines shown in the list; deleted by the clear button
    static constinit inline std::vector<LogEntry> logCacheList;
    static std::map<int, LogEntry>& indexLogCacheDict();  ///< all lines by index, for saving them to a file

    /// Starts capturing log lines.
    static void InitData();
    /// Adds a log line to the console. Can be called from any thread. Does nothing before `InitData`.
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

/// The console's commands. The name of a command with parameters ends with their number, such as "AddItem+1".
class DeviceConsoleUitl {
public:
    static const OrderedMap<std::string, DeviceConsoleCommandData>& commandDict();
    static std::vector<std::string> GetCommandDropDownList();
    static std::vector<std::string> GetParamTypeDescriptionList(const std::string& cmdName);
    /// Runs a command. If a parameter does not fit its type, logs the error and runs nothing.
    static void RunAndCheckCommand(const std::string& cmdName, std::span<const std::string> parames);
    /// Converts each text to its type. Throws if a text is missing or does not fit its type.
    static std::vector<CommandValue> GetParamTypes(std::span<const std::string> types,
                                                   std::span<const std::string> parames);
};

}  // namespace Universal::QelDevceConsole
