#pragma once

#include <string>
#include <vector>

#include "engine/base/math.h"

class SceneObject;

/// The windows, as a player sees and touches them; his touches take the way of real ones.
///
/// A name is that of an active object, or several that lead down to it ("ShopUI/closeButton", levels between may be
/// left out). Of several objects the one in the top window counts, and there the first in reading order.
class GameScreen {
public:
    /// Waits a few seconds until a finger can reach it, scrolls it into view, taps it and lets the messages travel.
    /// Throws, and says what covers it, when no finger can.
    static void Press(const std::string& name);
    static void Press(const SceneObject& within, const std::string& name);
    static void Press(const SceneObject& object);
    /// A button of the main screen that may lie behind "more".
    static void PressDoor(const std::string& name);
    /// What shows exactly this text: a tab, a row.
    static void PressText(const std::string& text);
    /// Two taps before any reply can come.
    static void PressTwice(const std::string& name);
    /// Replaces what the field holds, by keys.
    static void Type(const std::string& field, const std::string& text);
    static void Drag(const SceneObject& object, const SceneObject& onto);
    /// Fingers at screen points; no message travels meanwhile.
    static void Tap(Vec2 point);
    static void Pan(Vec2 from, Vec2 to);
    static void Release();

    /// Name of the top window.
    static std::string Top();
    static bool IsOpen(const std::string& window);
    static void WaitForWindow(const std::string& window);
    /// Waits for the window, leaves its picture, and gets out again by one of its buttons.
    static void Visit(const std::string& window, const std::string& wayOut = "closeButton");
    /// The chat slides in beside the board.
    static void OpenChat();

    static bool IsShown(const std::string& name) { return !FindAll(name).empty(); }
    /// Now, a tap reaches it, and it is no button that is switched off.
    static bool CanPress(const std::string& name);
    /// Throws when there is none.
    static SceneObject& Find(const std::string& name);
    static SceneObject& Find(const SceneObject& within, const std::string& name);
    static std::vector<SceneObject*> FindAll(const std::string& name);
    /// Scrolls a recycling list to this data and gives its row; without a name, the first list of the top window.
    static SceneObject& Row(int index, const std::string& list = "");

    /// The text of the first label on or below it.
    static std::string Text(const std::string& name);
    /// All that the object shows; without one, the top window.
    static std::vector<std::string> Texts(const SceneObject& within);
    static std::vector<std::string> Texts();
    /// The last tip that floated over the screen.
    static std::string Tip();

    /// With PICTURES=1 in the environment it leaves build/dev/pictures/NAME.png; else it does nothing.
    static void Picture(const std::string& name);

protected:
    static void OpenScreenForPictures();
};
