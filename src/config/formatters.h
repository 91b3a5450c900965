#pragma once

#include <typeindex>

#include "config/json_reader.h"
#include "config/record_format.h"
#include "config/table_list.h"

/// Reads and writes single records of one type.
template <class Record>
struct Formatter {
    static void Serialize(std::string& json, const Record* record) {
        if (record) {
            FormatOf<Record>().Write(json, record);
        } else {
            json += "null";
        }
    }
    static std::shared_ptr<Record> Deserialize(JsonReader& json) { return ReadRecord<Record>(json); }
};

#define FORMATTER(Record) \
    struct Record;        \
    using Record##Formatter = Formatter<Record>;
CONFIG_TABLES(FORMATTER)
CONFIG_RECORDS_WITHOUT_TABLE(FORMATTER)
#undef FORMATTER

/// Finds the format of a record type at run time.
struct GeneratedResolverGetFormatterHelper {
    /// Returns null if the type is not a config record.
    static const RecordFormat* GetFormatter(std::type_index type);
    static const std::vector<const RecordFormat*>& All();
};
