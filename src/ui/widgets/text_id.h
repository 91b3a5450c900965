#pragma once

#include <string>

#include "engine/scene/component.h"

/// Gives the label on its object a text of the text table, in the game's language: "TextId": 22600001. What code writes
/// on the label instead stays there.
class TextId : public Component {
public:
    static constexpr const char* kMainField = "id";

    int Id() const { return id; }
    /// After the texts were read again or the language has changed.
    static void RefreshAll();

    void TurnedOn() override { Refresh(); }

private:
    void Refresh();

    int id = 0;
    std::string written;

    BOOST_DESCRIBE_CLASS(TextId, (Component), (id), (), ())
};
