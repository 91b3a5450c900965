#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/json.h"
#include "engine/base/log.h"

/// Reads JSON that may be missing or damaged. Returns nothing in both cases, and logs the damage. `name` says in the
/// log what the text is.
template <class T>
std::optional<T> FromJsonIfGood(std::string_view text, std::string_view name) {
    if (text.empty()) return std::nullopt;
    try {
        return FromJson<T>(text);
    } catch (const BadJson& fault) {
        LogWarning(std::string(name) + " is damaged: " + fault.what());
        return std::nullopt;
    }
}
