/*
 * Holds references to the scene objects of one handbook group.
 */
#pragma once

#include "ui/lists/qel_wrap_content_item.h"

class AlphaGroup;

/// A group of the collection handbook.
class Handbook_GroupItem : public QelWrapContentItem {
public:
    Ref<SceneObject> canClickContent;
    Ref<AlphaGroup> unlockTip;
    Ref<SceneObject> unlockIcon;
    Ref<SceneObject> unlockContent;

    // Reflection sees just the members listed here, so a new reference must be added too.
    BOOST_DESCRIBE_CLASS(Handbook_GroupItem, (QelWrapContentItem),
                         (canClickContent, unlockTip, unlockIcon, unlockContent), (), ())
};
