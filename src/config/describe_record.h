#pragma once

#include "config/record_format.h"
#include "config/row.h"
#include "engine/base/describe.h"

/// Defines the JSON keys of a config record: the names of its members, in the order in which they are written.
#define CONFIG_RECORD(Record, ...)                                                                   \
    BOOST_DESCRIBE_STRUCT(Record, (), (__VA_ARGS__))                                                 \
    template <>                                                                                      \
    const RecordFormat& FormatOf<Record>() {                                                         \
        static const RecordFormat format(InfoOf<Record>(), [] {                                      \
            return AnyRecord(new Record, [](void* record) { delete static_cast<Record*>(record); }); \
        });                                                                                          \
        return format;                                                                               \
    }
