#pragma once

#include <string>
#include <typeinfo>

class JsonReader;

/// How the values of one type stand in a config row's JSON.
struct ValueFormat {
    void (*read)(JsonReader& json, void* value);
    void (*write)(std::string& json, const void* value);
};

/// The format of a value type that config records use. An unknown type is a mistake in the code and throws.
const ValueFormat& FormatOfValue(const std::type_info& type);
