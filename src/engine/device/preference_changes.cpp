#include "engine/device/preference_changes.h"

#include <boost/json.hpp>
#include <filesystem>

#include "engine/base/files.h"
#include "engine/base/hash.h"
#include "engine/base/json.h"
#include "engine/base/log.h"

namespace json = boost::json;

namespace {

/// Maximum size of preferences.changes in bytes; reading a larger file would delay the start of the game.
constexpr std::size_t kLongest = 4'000'000;

std::string Path() {
    return Folders::persistent + "/preferences.changes";
}

/// Moves the first line of `text` to `line`. Returns false if `text` contains no line break.
bool TakeLine(std::string_view& text, std::string_view& line) {
    const std::size_t end = text.find('\n');
    if (end == text.npos) return false;
    line = text.substr(0, end);
    text.remove_prefix(end + 1);
    return true;
}

}  // namespace

std::vector<json::object> PreferenceChanges::Read(std::string_view whole) {
    std::vector<json::object> all;
    std::error_code none;
    if (!std::filesystem::exists(Path(), none)) return all;
    try {
        const std::string file = ReadFile(Path());
        std::string_view text = file, line;
        if (!TakeLine(text, line) || line != Md5(whole)) return all;
        while (TakeLine(text, line)) all.push_back(ParseJson(line).as_object());
    } catch (const std::exception& error) {
        // a power cut may have damaged the end of the file
        LogWarning("preferences.changes: " + std::string(error.what()));
    }
    return all;
}

void PreferenceChanges::Follow(std::string_view whole) {
    std::error_code error;
    std::filesystem::remove(Path(), error);
    followed = error ? "" : Md5(whole);
    size = 0;
}

bool PreferenceChanges::Add(const json::object& changes) {
    if (followed.empty() || size > kLongest) return false;
    const std::string line = (size == 0 ? followed + "\n" : "") + json::serialize(changes) + "\n";
    try {
        AppendFile(Path(), line);
    } catch (const std::exception& error) {
        LogWarning(error.what());
        // The new line may be incomplete, and `Read` would ignore everything after it. So add no more lines to this
        // file.
        Forget();
        return false;
    }
    size += line.size();
    return true;
}
