#pragma once

#include <string>

#include "engine/base/fields.h"

std::string WriteShortJson(const void* value, const ValueType& type);

/// Writes JSON, leaving out members that are 0 or empty. Use it only for types whose members are 0 or empty by default,
/// because `FromJson` gives missing members their default values.
template <class T>
std::string ToShortJson(const T& value) {
    return WriteShortJson(&value, describe_detail::TypeOf<T>());
}
