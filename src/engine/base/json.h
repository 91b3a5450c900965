#pragma once

#include <boost/json/fwd.hpp>
#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/base/fields.h"

// JSON of described classes: keys are the names of the public fields. Unknown members are ignored, missing ones keep
// their defaults, `null` leaves an optional field absent. Who reads or writes a class includes
// "engine/base/describe.h".

/// Says what is wrong with a JSON text, and where.
class BadJson : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

enum class EnumForm : int { Number, Name };

/// The document; comments and trailing commas are allowed. Throws BadJson with line and column.
boost::json::value ParseJson(std::string_view text);

/// Fills a described value from a document; throws BadJson with the member's path. The template reader adds what plain
/// JSON has no form for.
class JsonFields {
public:
    virtual ~JsonFields() = default;
    void Read(void* value, const ValueType& type, const boost::json::value& json);

protected:
    /// Gets every value first; true when it has read it.
    virtual bool ReadSpecial(void* value, const ValueType& type, const boost::json::value& json);

private:
    void ReadRecord(void* record, const ClassInfo& info, const boost::json::value& json);
    void ReadList(void* list, const ValueType& type, const boost::json::value& json);
};

void ReadJson(void* value, const ValueType& type, std::string_view text);
/// Compact, members in the order of declaration.
std::string WriteJson(const void* value, const ValueType& type, EnumForm enums);

template <class T>
T FromJson(std::string_view text) {
    T value{};
    ReadJson(&value, describe_detail::TypeOf<T>(), text);
    return value;
}
template <class T>
std::string ToJson(const T& value, EnumForm enums = EnumForm::Number) {
    return WriteJson(&value, describe_detail::TypeOf<T>(), enums);
}
