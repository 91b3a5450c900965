#pragma once

#include <string>
#include <typeinfo>

class JsonReader;

/// Reads and writes the values of one type in the JSON of config rows.
struct ValueFormat {
    void (*read)(JsonReader& json, void* value);
    void (*write)(std::string& json, const void* value);
};

/// Returns the format of a value type that config records use. Throws for any other type, which is a mistake in the
/// code.
const ValueFormat& FormatOfValue(const std::type_info& type);
