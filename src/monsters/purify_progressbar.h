#pragma once

#include <any>
#include <unordered_map>

#include "core/basics/point.h"
#include "engine/scene/component.h"

class Label;
class MapGrid;
class QelSlider;
template <class T>
class ComponentPool;

/// Shows how far a dead cell is cured, until a second after its last change.
class PurifyProgressbar : public Component {
public:
    static void Show(const MapGrid& grid, int from, int to, int max);
    static ComponentPool<PurifyProgressbar>& Pool();
    static std::unordered_map<Point, Ref<PurifyProgressbar>>& DisplayInfoDict();  ///< those that show

    void SetValue(int current, int max, bool animated);
    void Hide(const std::any& param = {});
    /// Like `Hide`, for a caller who walks `DisplayInfoDict` and empties it afterwards.
    void TimerRemove();

    void Created() override;

    Ref<QelSlider> slider;
    Ref<Label> tipText, progressText;

private:
    Point showPoint;
    int timerID = -1;

    BOOST_DESCRIBE_CLASS(PurifyProgressbar, (Component), (slider, tipText, progressText), (), ())
};
