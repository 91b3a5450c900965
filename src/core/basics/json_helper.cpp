/*
 * Hands the start-up preparation of config formatters to the generated resolver.
 */
#include "core/basics/json_helper.h"

#include "config/formatters.h"

void JsonHelper::RuntimeInitialize() {
    GeneratedResolverGetFormatterHelper::All();
}
