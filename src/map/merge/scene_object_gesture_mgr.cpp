/*
 * Defines `RecycleInstanceAllOutLine` with an empty body, so calling it changes nothing.
 */
#include "map/merge/scene_object_gesture_mgr.h"

void ObjectOutlines::RecycleInstanceAllOutLine() {}
