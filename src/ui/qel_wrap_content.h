#pragma once

#include "engine/base/event.h"
#include "engine/base/math.h"
#include "engine/scene/component.h"

class Rectangle;

/// A list of any length that keeps only the rows in view and uses them again.
class QelWrapContent : public Component {
public:
    Event<void(SceneObject&)> Event_OnCreateWrapContentItem;
    Event<void(SceneObject&, int)> Event_OnRefreshWrapContentItem;  ///< the row and the index of its data
    Event<Vec2(int)> Event_OnCalculateItemSize;

    void InitializeWrapContent();
    void RefreshWrapContent(int count, bool forceUpdateData);

    Rectangle* Content() const;
    Vec2 ContentOffset() const;
    void SetContentOffset(Vec2 offset);

    BOOST_DESCRIBE_CLASS(QelWrapContent, (Component), (), (), ())
};
