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
    std::map<int, std::vector<std::string>> dictionary;  ///< the sample comments by line number, from 1

    BOOST_DESCRIBE_CLASS(ClickTest, (Component), (_text), (), ())
};
