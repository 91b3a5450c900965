#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/scene/component.h"

class Label;

/// Not used at present. For testing texts with links: logs each link that is pressed.
class ClickTest : public Component {
public:
    void Created() override;
    void OnHrefClick(const std::string& name, int id);

    Ref<Label> _text;
    /// Lines of content/texts/pinglun.txt, split at commas. The key is the line number from 1, not counting empty
    /// lines.
    std::map<int, std::vector<std::string>> dictionary;

    BOOST_DESCRIBE_CLASS(ClickTest, (Component), (_text), (), ())
};
