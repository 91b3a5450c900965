/*
 * Kinds chain themselves into a list as they are constructed, and a lookup walks it for the id,
 * then for id / 100, newest first.
 */
#include "map/objects/object_kind.h"

#include <utility>

// Constant initialization sets this before any constructor runs, so kinds may register from other
// source files in any order.
static constinit const ObjectKind* newest = nullptr;

ObjectKind::ObjectKind(int idOrType) : idOrType(idOrType), next(std::exchange(newest, this)) {}

const ObjectKind& ObjectKind::Of(int id) {
    static const ObjectKind plain;
    for (const int idOrType : {id, id / 100}) {
        for (const ObjectKind* kind = newest; kind; kind = kind->next) {
            if (kind->idOrType == idOrType) return *kind;
        }
    }
    return plain;
}
