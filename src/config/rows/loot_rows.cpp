/*
 * Lists the fields of the loot records. Those that don't derive from `Row` have an `id` only if
 * they declare it themselves, as `Article` does.
 */
#include "config/rows/loot_rows.h"

#include "config/describe_record.h"

CONFIG_RECORD(HasId, id)
CONFIG_RECORD(ObjectInfo, itemType, itemIndex, rate)
CONFIG_RECORD(Article, id, count)
CONFIG_RECORD(OutputData, rateLootList, defaultLoot)
CONFIG_RECORD(OutPutQQData, rateLootList, defaultLoot)
CONFIG_RECORD(LootData, outputItems, id)
CONFIG_RECORD(RateItem, id, rate)
CONFIG_RECORD(Range, min, max)
CONFIG_RECORD(IdRate, id, rate)
CONFIG_RECORD(OutputGroupData, tag, group, stepNumber, id)
