/*
 * Collects the game's log lines and runs console commands by name. A logged line can arrive on any
 * thread; it is copied and handed to the main thread, where it gets its index, is stored in two
 * containers and is announced to the console's window. Commands come from one table that also
 * names their parameter types, so the window can label its inputs and the typed texts can be
 * converted before the command is called.
 */
#include "tools/console/device_console_model.h"

#include <stdexcept>

#include "engine/base/format.h"
#include "engine/base/listener.h"
#include "engine/base/parts.h"
#include "engine/scene/queue.h"
#include "lifecycle/game_mgr.h"
#include "tools/console/device_command.h"

namespace Universal::QelDevceConsole {
namespace {
/// True while the console handles a new log line. Lines that are logged during this time are ignored, to avoid an
/// endless loop.
constinit thread_local bool isHandlingEntry = false;

// Runs on the main thread, so the containers need no lock. The index is the number of lines kept
// so far, and clearing the visible list does not reset it: after five lines and a clear, the next
// line still gets 5. The entry is stored before the event, because handlers read the list.
void KeepLine(LogCacheData line) {
    auto& all = DeviceConsoleModel::indexLogCacheDict();
    line.index = static_cast<int>(all.size());
    const LogEntry entry = std::make_shared<LogCacheData>(std::move(line));
    all[entry->index] = entry;
    DeviceConsoleModel::logCacheList.push_back(entry);
    isHandlingEntry = true;
    Guarded([&] { DeviceConsoleModel::Event_LogCacheChange(entry); });
    isHandlingEntry = false;
}

template <class Number>
Number NumberOf(const std::string& text, const std::string& type) {
    const auto number = ReadNumber<Number>(text);
    if (!number) throw std::invalid_argument(Format("\"{0}\" is no {1}", text, type));
    return *number;
}
}  // namespace

// Drops the frames of the logging code by starting at the line with the last "LogMessage(". In
// "A\nLogMessage(x)\nB" that is found at 2 and the line break before it at 1, so the result starts
// at 2. If no line break precedes it, npos + 1 wraps to 0 and the whole text is kept.
std::string LogCacheData::stackTrace() const {
    const std::string text = calls.Text();
    const std::size_t logFunction = text.rfind("LogMessage(");
    return logFunction == std::string::npos ? text : text.substr(text.rfind('\n', logFunction) + 1);
}

std::map<int, LogEntry>& DeviceConsoleModel::indexLogCacheDict() {
    static std::map<int, LogEntry> entries;
    return entries;
}

void DeviceConsoleModel::InitData() {
    isCapturing = true;
}

void DeviceConsoleModel::LogMessageReceivedThreadedCallBack(std::string_view condition, const CallStack& stackTrace,
                                                            LogKind type) {
    if (!isCapturing || isHandlingEntry) return;
    // `condition` is only a view, so its text is copied before the work moves to another thread.
    // The call stack is turned into text later, when someone asks for it, because that is slow.
    RunOnMainThread([line = LogCacheData{std::string(condition), stackTrace, type}] { KeepLine(line); });
}
static const Listener log{GameMgr::Event_Logged, &DeviceConsoleModel::LogMessageReceivedThreadedCallBack};

const OrderedMap<std::string, DeviceConsoleCommandData>& DeviceConsoleUitl::commandDict() {
    static const auto commands = [] {
        OrderedMap<std::string, DeviceConsoleCommandData> table;
        // `std::get<int>` relies on the "int" in the type list: the two must agree, or the call
        // throws.
        table["AddItem+1"] = {[](auto values) { DeviceCommand::AddItem(std::get<int>(values[0])); }, {"int"}};
        table["AddFloatingObject+1"] = {[](auto values) { DeviceCommand::AddFloatingObject(std::get<int>(values[0])); },
                                        {"int"}};
        table["ChapterWin"] = {[](auto) { DeviceCommand::ChapterWin(); }};
        table["ChapterFailed"] = {[](auto) { DeviceCommand::ChapterFailed(); }};
        return table;
    }();
    return commands;
}

std::vector<std::string> DeviceConsoleUitl::GetCommandDropDownList() {
    std::vector<std::string> keys;
    for (const auto& [key, command] : commandDict()) keys.push_back(key);
    return keys;
}

std::vector<std::string> DeviceConsoleUitl::GetParamTypeDescriptionList(const std::string& cmdName) {
    const auto found = commandDict().find(cmdName);
    if (found == commandDict().end()) return {};
    return found->second.paramTypeDescription;
}

void DeviceConsoleUitl::RunAndCheckCommand(const std::string& cmdName, std::span<const std::string> parames) {
    const auto found = commandDict().find(cmdName);
    if (found == commandDict().end()) return;
    // The conversion is inside `Guarded` too, and finishes before the method is called, so a wrong
    // text cannot leave a command half done.
    Guarded([&] { found->second.method(GetParamTypes(found->second.paramTypeDescription, parames)); });
}

std::vector<CommandValue> DeviceConsoleUitl::GetParamTypes(std::span<const std::string> types,
                                                           std::span<const std::string> parames) {
    // Surplus texts are ignored; only missing ones are an error.
    if (parames.size() < types.size()) throw std::invalid_argument("a parameter is missing");
    std::vector<CommandValue> values;
    for (std::size_t i = 0; i < types.size(); ++i) {
        if (types[i] == "int") values.emplace_back(NumberOf<int>(parames[i], types[i]));
        if (types[i] == "float") values.emplace_back(NumberOf<float>(parames[i], types[i]));
        if (types[i] == "string") values.emplace_back(parames[i]);
    }
    return values;
}

}  // namespace Universal::QelDevceConsole
