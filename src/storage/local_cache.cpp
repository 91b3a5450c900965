/*
 * Answers each table load with an empty `ResultTable`, whatever name is passed.
 */
#include "storage/local_cache.h"

#include "storage/result_table.h"

ResultTable LocalCache::LoadTable(std::string_view) {
    return {};
}
