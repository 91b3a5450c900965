#pragma once

#include <string>
#include <string_view>

#include "engine/base/math.h"
#include "engine/scene/component.h"

class Image;

/// A panel inside one of the chapters' windows. It covers the screen while it is active; `backGround` is its sheet.
class ChapterPanel : public Component {
public:
    bool IsShown() const;
    void Hide();

    Ref<SceneObject> backGround;

protected:
    /// Shows the panel, whose `Created` runs inside the first call.
    void Appear(bool withMask = true);
    /// Turns the lights of the layout "ChapterGlow" below it, and lets the item on them breathe.
    void StartGlow(SceneObject* item, std::string_view window);

    BOOST_DESCRIBE_CLASS(ChapterPanel, (Component), (backGround, Hide), (), ())
};

// What the chapters' windows show alike.

void ShowPicture(Image& image, std::string_view name);
void ShowObjectPicture(Image& image, int objectId);
/// Large pictures shrink into the box, small ones keep their size.
void FitObjectPicture(Image& image, int objectId, Vec2 box);
std::string NameOfObject(int objectId);
/// Hours, minutes and seconds with two digits each; whole days are left out.
std::string TimeOfDayText(int seconds);
bool HasGems(int price);
