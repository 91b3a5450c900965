/*
 * Looks up colours and styles in the built-in style sheet. The sheet is parsed once, on first use,
 * and kept until the program ends, so pointers into it stay valid while layouts are built.
 */
#include "engine/assets/style.h"

#include <boost/json.hpp>
#include <charconv>

#include "engine/assets/asset.h"
#include "engine/base/json.h"
#include "engine/base/log.h"

namespace json = boost::json;

namespace {

const json::object& Sheet() {
    static const json::object sheet = [] {
        // Checked first because a missing sheet is allowed and should log nothing; palette and
        // styles are then empty.
        if (!HasResource("style", typeid(TextFile))) return json::object();
        const auto file = LoadResource<TextFile>("style");
        try {
            if (file) return ParseJson(file->text).as_object();
        } catch (const std::exception& error) {
            LogError(std::string("style.json: ") + error.what());
        }
        return json::object();
    }();
    return sheet;
}

const json::value* Find(std::string_view group, std::string_view name) {
    const json::value* members = Sheet().if_contains(group);
    return members && members->is_object() ? members->get_object().if_contains(name) : nullptr;
}

std::optional<Color> ReadHex(std::string_view digits) {
    std::uint32_t bits = 0;
    const auto [end, error] = std::from_chars(digits.begin(), digits.end(), bits, 16);
    if (error != std::errc() || end != digits.end()) return {};
    // Six digits have no alpha, so an opaque one is appended: "4a3a2c" becomes 0x4a3a2cff, whose
    // red part is 0x4a / 255, about 0.29.
    if (digits.size() == 6) bits = bits << 8 | 0xFF;
    if (digits.size() != 6 && digits.size() != 8) return {};
    const auto part = [&](int shift) { return static_cast<float>(bits >> shift & 0xFF) / 255.0f; };
    return Color{part(24), part(16), part(8), part(0)};
}

}  // namespace

std::optional<Color> StyleSheet::FindColor(std::string_view text) {
    if (text.starts_with('#')) return ReadHex(text.substr(1));
    const json::value* named = Find("colors", text);
    // A palette entry must be a hex colour itself. It cannot name another entry, so lookups cannot
    // run in circles.
    if (!named || !named->is_string() || !named->get_string().starts_with('#')) return {};
    return ReadHex(std::string_view(named->get_string()).substr(1));
}

Color StyleSheet::GetColor(std::string_view name) {
    const auto color = FindColor(name);
    if (!color) LogError("style.json has no colour " + std::string(name));
    return color.value_or(Color{1, 1, 1, 1});
}

const json::object* StyleSheet::FindStyle(std::string_view name) {
    const json::value* style = Find("styles", name);
    return style ? style->if_object() : nullptr;
}
