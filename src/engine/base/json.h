#pragma once

#include <boost/json/fwd.hpp>
#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/base/fields.h"

// Reads and writes described classes as JSON. The keys are the names of the fields that are described as public (see
// fields.h). While reading, unknown keys are ignored, and fields whose key is missing keep their values. `null` empties
// texts, lists and optional fields. Include "engine/base/describe.h" in sources that read or write a class.

/// Thrown for invalid JSON, with a message that says what is wrong and where. Also thrown for values that JSON cannot
/// hold, such as infinity.
class BadJson : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// Parses a document, which may contain comments and trailing commas. Throws BadJson with line and column.
boost::json::value ParseJson(std::string_view text);

/// Reads JSON into an object; throws BadJson with the path of the faulty member. Override `ReadSpecial` to read special
/// values, such as names of colours.
class JsonFields {
public:
    virtual ~JsonFields() = default;
    void Read(void* value, const ValueType& type, const boost::json::value& json);

protected:
    /// Called for each value before the usual reading. An override returns true if it has read the value itself.
    virtual bool ReadSpecial(void* value, const ValueType& type, const boost::json::value& json);

private:
    void ReadRecord(void* record, const ClassInfo& info, const boost::json::value& json);
    void ReadList(void* list, const ValueType& type, const boost::json::value& json);
};

void ReadJson(void* value, const ValueType& type, std::string_view text);
/// Writes compact JSON, with the members in the order of the BOOST_DESCRIBE lists.
std::string WriteJson(const void* value, const ValueType& type);

template <class T>
T FromJson(std::string_view text) {
    T value{};
    ReadJson(&value, describe_detail::TypeOf<T>(), text);
    return value;
}
template <class T>
std::string ToJson(const T& value) {
    return WriteJson(&value, describe_detail::TypeOf<T>());
}
