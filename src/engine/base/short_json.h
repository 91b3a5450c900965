#pragma once

#include <string>

#include "engine/base/fields.h"

std::string WriteShortJson(const void* value, const ValueType& type);

/// Writes JSON without the members that are 0, empty or absent, for large records that are saved during play.
/// `FromJson` restores the same record, provided that these members are 0, empty or absent by default.
template <class T>
std::string ToShortJson(const T& value) {
    return WriteShortJson(&value, describe_detail::TypeOf<T>());
}
