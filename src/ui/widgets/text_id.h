#pragma once

#include <string>

#include "engine/scene/component.h"

/// Shows a text of the text table, in the game's language, on the label of its object. In a layout: "TextId": 22600001.
/// If code writes another text on the label, that text stays.
class TextId : public Component {
public:
    static constexpr const char* kMainField = "id";

    int Id() const { return id; }
    /// Call this after the texts were loaded again or the language has changed.
    static void RefreshAll();

    void TurnedOn() override { Refresh(); }

private:
    void Refresh();

    int id = 0;
    std::string written;

    BOOST_DESCRIBE_CLASS(TextId, (Component), (id), (), ())
};
