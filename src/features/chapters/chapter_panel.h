#pragma once

#include <string>
#include <string_view>

#include "engine/base/math.h"
#include "engine/scene/component.h"

class Image;

/// A panel inside a chapter window. Its own object fills the screen; `backGround` is the part that the player sees.
class ChapterPanel : public Component {
public:
    bool IsShown() const;
    void Hide();

    Ref<SceneObject> backGround;

protected:
    /// Shows the panel. The first call also runs `Created`.
    void Appear(bool withMask = true);
    /// Makes the item pulse in front of rotating light rays.
    void StartGlow(SceneObject* item, std::string_view window);

    BOOST_DESCRIBE_CLASS(ChapterPanel, (Component), (backGround, Hide), (), ())
};

// Functions that several windows of the chapters share.

void ShowPicture(Image& image, std::string_view name);
void ShowObjectPicture(Image& image, int objectId);
/// Shows the picture of an object, and shrinks it if it is larger than the box.
void FitObjectPicture(Image& image, int objectId, Vec2 box);
std::string NameOfObject(int objectId);
/// Formats a time as hours, minutes and seconds with two digits each. Whole days are dropped.
std::string TimeOfDayText(int seconds);
bool HasGems(int price);
