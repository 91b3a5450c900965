#pragma once

#include <string>

#include "engine/base/fields.h"

std::string WriteShortJson(const void* value, const ValueType& type);

/// JSON without the members that are 0, empty or absent, for large records that are saved in the middle of the game.
/// `FromJson` reads it like the long form wherever these members begin so.
template <class T>
std::string ToShortJson(const T& value) {
    return WriteShortJson(&value, describe_detail::TypeOf<T>());
}
