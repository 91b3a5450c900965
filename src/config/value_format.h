#pragma once

#include <string>
#include <typeinfo>

class JsonReader;

/// Reads and writes the values of one type in the JSON of config rows.
struct ValueFormat {
    void (*read)(JsonReader& json, void* value);
    void (*write)(std::string& json, const void* value);
};

/// Returns the format of a value type. Throws if config records can't contain this type.
const ValueFormat& FormatOfValue(const std::type_info& type);
