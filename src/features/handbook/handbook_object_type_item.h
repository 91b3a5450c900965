/*
 * Adds four references to parts of the scene to the list item it derives from, and lists them for
 * Boost.Describe.
 */
#pragma once

#include "ui/lists/qel_wrap_content_item.h"

class AlphaGroup;

/// A kind of objects in the collection handbook.
class Handbook_ObjectTypeItem : public QelWrapContentItem {
public:
    Ref<SceneObject> canClickContent;
    Ref<AlphaGroup> unlockTip;
    Ref<SceneObject> unlockIcon;
    Ref<SceneObject> unlockContent;

    BOOST_DESCRIBE_CLASS(Handbook_ObjectTypeItem, (QelWrapContentItem),
                         (canClickContent, unlockTip, unlockIcon, unlockContent), (), ())
};
