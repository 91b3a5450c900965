#pragma once

#include <string>
#include <vector>

#include "engine/base/math.h"

class SceneObject;

/// Lets a test read the game's windows and touch them like a player. Objects are found by name or by a path that may
/// skip levels ("ShopUI/closeButton"). If several active objects match, the first one in reading order is used, but
/// objects in the top window go first.
class GameScreen {
public:
    /// Waits a few seconds until a finger can reach the object, scrolls it into view, taps it and exchanges messages.
    /// If no finger can reach it, throws an error that says what covers it. If the name is that of a closing button,
    /// also opens the window again for a moment, and expects the same texts: see up_to_date.h.
    static void Press(const std::string& name);
    static void Press(const SceneObject& within, const std::string& name);
    static void Press(const SceneObject& object);
    /// Presses a button of the main screen. If the button is hidden, presses "more" first.
    static void PressDoor(const std::string& name);
    /// Presses the tab, row or other object that shows exactly this text.
    static void PressText(const std::string& text);
    /// Taps twice before any reply can arrive.
    static void PressTwice(const std::string& name);
    /// Taps the text field, clears it and types the text.
    static void Type(const std::string& field, const std::string& text);
    static void Drag(const SceneObject& object, const SceneObject& onto);
    /// `Tap`, `Pan` and `Release` exchange no messages with the server. Points are in screen coordinates.
    static void Tap(Vec2 point);
    static void Pan(Vec2 from, Vec2 to);
    static void Release();

    /// Returns the name of the top window, or "none".
    static std::string Top();
    static bool IsOpen(const std::string& window);
    static void WaitForWindow(const std::string& window);
    /// Waits for the window, saves its picture (see `Picture`), and closes it with the button `wayOut`.
    static void Visit(const std::string& window, const std::string& wayOut = "closeButton");
    /// Opens the chat, which slides in beside the board.
    static void OpenChat();

    static bool IsShown(const std::string& name) { return !FindAll(name).empty(); }
    /// Scrolls the object into view. Returns true if a tap would then reach it, and it is not a disabled button.
    static bool CanPress(const std::string& name);
    /// Throws if there is no such object.
    static SceneObject& Find(const std::string& name);
    static SceneObject& Find(const SceneObject& within, const std::string& name);
    static std::vector<SceneObject*> FindAll(const std::string& name);
    /// Scrolls a recycling list to the row with this index and returns the row. If `list` is empty, uses the first list
    /// of the top window.
    static SceneObject& Row(int index, const std::string& list = "");

    /// Returns the text of the first label that belongs to the object or one of its descendants.
    static std::string Text(const std::string& name);
    /// Returns all texts that the object shows; without an argument, those of the top window.
    static std::vector<std::string> Texts(const SceneObject& within);
    static std::vector<std::string> Texts();
    /// Returns the text of the last toast and clears it. So each call needs a new toast, even for the same text.
    static std::string Tip();

    /// Saves the screen as build/dev/pictures/NAME.png if PICTURES=1 is set in the environment.
    static void Picture(const std::string& name);

protected:
    static void OpenScreenForPictures();
};
