#include "account/web/text_filter.h"

#include <filesystem>
#include <map>
#include <optional>
#include <sstream>
#include <unordered_map>

#include "account/web/ad_rule.h"
#include "account/web/server_choice.h"
#include "core/app/game_config.h"
#include "core/app/global_variable.h"
#include "core/app/login_state.h"
#include "core/build_settings.h"
#include "core/time/frame_task_util.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/describe.h"
#include "engine/base/files.h"
#include "engine/base/json.h"
#include "engine/base/parts.h"
#include "engine/base/text.h"
#include "engine/device/web.h"

namespace {

constexpr std::string_view chatLimitInfoFile = "chatLimit.dat", kRulePath = "vrund/TextFilter.json";
constexpr float kSecondsBetweenDownloads = 5;

/// A node in the tree of blocked words. The path from the root to this node spells the start of a word, or a whole word
/// if `isEnd` is true.
struct NTree {
    bool isEnd = false;
    std::map<char16_t, NTree> children;
};

struct State {
    NTree wordBlockTree;  ///< root of the tree; its children are the first characters of the words
    std::unordered_map<std::string, std::string> TextFileterdCache{1000};
    /// When each recent message was sent, in milliseconds. The keys come from `KeyOf`.
    std::unordered_map<std::string, std::int64_t> chatLimitInfoDict;
    std::optional<AdRule> adRule;
    TaskHandle download;
};
State& Kept() {
    static State state;
    return state;
}

void Log(const std::string& line) {
    Debug::Log("", "聊天过滤", line);
}

/// Returns the length of the shortest blocked word at the start of the text, or 0 if there is none.
std::size_t BlockedLength(std::u16string_view text) {
    const NTree* node = &Kept().wordBlockTree;
    for (std::size_t at = 0; at < text.size(); ++at) {
        const auto next = node->children.find(text[at]);
        if (next == node->children.end()) break;
        node = &next->second;
        if (node->isEnd) return at + 1;
    }
    return 0;
}

// --- recently sent messages

std::string chatHistoryFile() {
    return Format("{0}/{1}", Folders::persistent, chatLimitInfoFile);
}

/// Returns the key by which repeated messages are recognised: the player's id, and the Chinese characters, or the whole
/// message if it has none. Commas and line breaks are removed, because they separate the entries of the history file.
std::string KeyOf(std::string_view message) {
    static const TextPattern removeNotChineseCharacterRegex("[^一-龥]"), separators("[,\\r\\n]");
    const std::string chinese = removeNotChineseCharacterRegex.Replace(message, "");
    return Format("{0} {1}", LoginState::UserID(), chinese.empty() ? separators.Replace(message, "") : chinese);
}

bool IsRecent(std::int64_t time) {
    const std::int64_t now = TimerMgr::MServerTimestampLong(), range = GlobalVariable::CHAT_REPEAT_MSG_CHECK_RANGE;
    return time > now - range && time < now + range;
}

/// Adds a line of the history file to `chatLimitInfoDict`. Returns false if the line is invalid, outdated or a repeat.
bool TakeHistoryLine(const std::string& line) {
    std::string_view rest = line;
    const std::string_view key = TakePart(rest, ",");
    const auto time = ReadNumber<std::int64_t>(TakePart(rest, ",\r"));
    return time && IsRecent(*time) && Kept().chatLimitInfoDict.emplace(key, *time).second;
}

void LoadHistory() {
    Kept().chatLimitInfoDict.clear();
    if (Folders::persistent.empty() || !std::filesystem::exists(chatHistoryFile())) return;
    std::istringstream lines(ReadFile(chatHistoryFile()));
    std::string stillValid;
    for (std::string line; std::getline(lines, line);) {
        if (TakeHistoryLine(line)) stillValid += line + "\n";
    }
    WriteFile(chatHistoryFile(), stillValid);
}

/// Runs an action on the history file. Errors are only logged, because the chat also works without the file.
template <class Action>
void WithHistoryFile(Action action) {
    try {
        action();
    } catch (const std::runtime_error& error) {
        Debug::LogError(error.what());
    }
}

// --- adverts

std::string RuleAddress() {
    const std::string host =
        GameConfig::IsPublish() ? std::string(BuildSettings::textFilterServer) : TestServers::Get().web;
    return ServerChoice::GetWebServiceURL(host, kRulePath);
}

Task DownloadRules() {
    for (;;) {
        WebCall call{.address = RuleAddress()};
        const auto request = WebRequest::Send(std::move(call));
        if (request) co_await request;
        if (request && request->Answer().IsGood() && !request->Answer().text.empty()) {
            try {
                Kept().adRule = FromJson<AdRule>(request->Answer().text);
            } catch (const BadJson& error) {
                Debug::LogError(Format("{0}: {1}", kRulePath, error.what()));
            }
            co_return;
        }
        Log("下载广告过滤规则失败");
        co_await WaitSeconds(kSecondsBetweenDownloads);
    }
}

}  // namespace

void TextFilter::Init() {
    WithHistoryFile(&LoadHistory);
    DownloadMessageFilterRule();
}

void TextFilter::DownloadMessageFilterRule() {
    if (!Kept().download.IsRunning()) Kept().download = FrameTaskUtil::DoFrameTask(DownloadRules());
}

void TextFilter::BuildWorldBlockTree() {
    Kept().wordBlockTree = {};
    for (const std::string& word : GlobalVariable::AllWordBlockList()) {
        NTree* node = &Kept().wordBlockTree;
        for (const char16_t unit : ToUnits(word)) node = &node->children[unit];
        node->isEnd = true;
    }
}

std::string TextFilter::FilterBlockWords(std::string_view text, bool cache) {
    std::string input(text);
    if (input.empty()) return input;
    State& state = Kept();
    if (const auto known = state.TextFileterdCache.find(input); known != state.TextFileterdCache.end()) {
        return known->second;
    }
    if (state.wordBlockTree.children.empty()) BuildWorldBlockTree();
    // return without caching: the list of blocked words may not be downloaded yet
    if (state.wordBlockTree.children.empty()) return input;

    const std::u16string units = ToUnits(text);
    std::u16string masked;
    for (std::u16string_view rest = units; !rest.empty();) {
        const std::size_t blocked = BlockedLength(rest);
        masked += blocked > 0 ? u"***" : rest.substr(0, 1);
        rest.remove_prefix(std::max<std::size_t>(blocked, 1));
    }
    std::string result = FromUnits(masked);
    if (cache) state.TextFileterdCache.emplace(std::move(input), result);
    return result;
}

bool TextFilter::IsValidMessage(std::string_view message) {
    return !IsNewLineMessage(message) && !IsRepeatMessage(message) && !IsAdMessage(message);
}

bool TextFilter::IsValidName(std::string_view name) {
    static const TextPattern visible(R"([^\s\p{Z}])");
    // "<" could begin a mark such as "<size=90>", which would change the texts that show the name
    const bool hasMark = name.find('<') != std::string_view::npos;
    return visible.IsIn(name) && !hasMark && !IsNewLineMessage(name) && !IsAdMessage(name);
}

bool TextFilter::IsNewLineMessage(std::string_view message) {
    static const TextPattern newLineRegex(R"([\f\n\r\t\v\x85])");
    return newLineRegex.IsIn(message);
}

bool TextFilter::IsRepeatMessage(std::string_view message) {
    auto& sent = Kept().chatLimitInfoDict;
    const auto record = sent.find(KeyOf(message));
    if (record == sent.end()) return false;
    if (!IsRecent(record->second)) {
        sent.erase(record);
        return false;
    }
    Log(Format("【{0}】, 发送失败：重复", message));
    return true;
}

void TextFilter::RecordChatMessage(std::string_view message) {
    const std::string key = KeyOf(message);
    const std::int64_t now = TimerMgr::MServerTimestampLong();
    if (!Kept().chatLimitInfoDict.emplace(key, now).second || Folders::persistent.empty()) return;
    WithHistoryFile([&] { AppendFile(chatHistoryFile(), Format("{0},{1}\n", key, now)); });
}

bool TextFilter::IsAdMessage(std::string_view message) {
    const auto words = Kept().adRule ? Kept().adRule->Find(message) : std::nullopt;
    if (words) Log(Format("\"{0}\", 发送失败：包含广告词：{1}", message, *words));
    return words.has_value();
}

std::string TextFilter::ClampLength(std::string_view text, int maxLength) {
    std::u16string units = ToUnits(text);
    if (std::ssize(units) <= maxLength) return std::string(text);
    units.resize(static_cast<std::size_t>(std::max(maxLength, 0)));
    const bool endsInHalf = !units.empty() && (units.back() & 0xFC00) == 0xD800;
    if (endsInHalf) units.back() = u'\uFFFD';
    return FromUnits(units);
}
