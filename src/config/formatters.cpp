/*
 * Collects the formats of both CONFIG lists once, on the first call, and then searches them one by
 * one for the type; a record in neither list gives null.
 */
#include "config/formatters.h"

#include <algorithm>

const std::vector<const RecordFormat*>& GeneratedResolverGetFormatterHelper::All() {
#define FORMAT(Record) &FormatOf<Record>(),
    static const std::vector<const RecordFormat*> lookup{CONFIG_TABLES(FORMAT) CONFIG_RECORDS_WITHOUT_TABLE(FORMAT)};
    return lookup;
}

const RecordFormat* GeneratedResolverGetFormatterHelper::GetFormatter(std::type_index type) {
    const auto found = std::find_if(All().begin(), All().end(), [&](const RecordFormat* f) { return f->type == type; });
    return found == All().end() ? nullptr : *found;
}
