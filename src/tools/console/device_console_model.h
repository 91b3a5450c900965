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

    /// Returns the call stack from the logging function to the outermost caller. Built only on request, because that is
    /// slow.
    std::string stackTrace() const;
};
using LogEntry = std::shared_ptr<const LogCacheData>;

/// The log lines of this run, for the console on the device.
class DeviceConsoleModel {
public:
    static constinit inline Event<void(const LogEntry&)> Event_LogCacheChange;
    static constinit inline std::vector<LogEntry> logCacheList;  ///< the lines shown in the list, which can be cleared
    static std::map<int, LogEntry>& indexLogCacheDict();         ///< all lines, for saving them to a file

    /// Starts capturing log lines.
    static void InitData();
    /// Can be called from any thread. Does nothing in a game without a console.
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

/// The console's commands. A key is the command's name, "+" and the number of its parameters.
class DeviceConsoleUitl {
public:
    static const OrderedMap<std::string, DeviceConsoleCommandData>& commandDict();
    static std::vector<std::string> GetCommandDropDownList();
    static std::vector<std::string> GetParamTypeDescriptionList(const std::string& cmdName);
    /// Runs a command. If a parameter does not fit its type, logs the error and runs nothing.
    static void RunAndCheckCommand(const std::string& cmdName, std::span<const std::string> parames);
    /// Throws if a text is missing or does not fit its type.
    static std::vector<CommandValue> GetParamTypes(std::span<const std::string> types,
                                                   std::span<const std::string> parames);
};

}  // namespace Universal::QelDevceConsole
