#pragma once

#include <any>
#include <unordered_map>

#include "core/basics/point.h"
#include "core/time/owned_timer.h"
#include "engine/scene/component.h"

class Label;
class MapGrid;
class QelSlider;
template <class T>
class ComponentPool;

/// A bar that shows how far a dead cell is cured. It disappears one second after the last call of `Show`.
class PurifyProgressbar : public Component {
public:
    static void Show(const MapGrid& grid, int from, int to, int max);
    static ComponentPool<PurifyProgressbar>& Pool();
    static std::unordered_map<Point, Ref<PurifyProgressbar>>& DisplayInfoDict();  ///< the visible bars

    void SetValue(int current, int max, bool animated);
    void Hide(const std::any& param = {});
    /// Like `Hide`, but keeps the bar's entry in `DisplayInfoDict`, so that a loop over the entries can call this. The
    /// caller must erase the entry afterwards.
    void TimerRemove();

    void Created() override;

    Ref<QelSlider> slider;
    Ref<Label> tipText, progressText;

private:
    Point showPoint;
    OwnedTimer timerID;

    BOOST_DESCRIBE_CLASS(PurifyProgressbar, (Component), (slider, tipText, progressText), (), ())
};
