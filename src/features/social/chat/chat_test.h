#pragma once

#include "engine/base/math.h"
#include "engine/scene/component.h"

class QelWrapContent;
class Rectangle;
class TextInput;

/// Tests how speech bubbles fit their texts. Not used at present.
class ChatTest : public Component {
public:
    void Send();
    void FirstStep() override;

    Ref<SceneObject> _PreChatItem;  ///< template for a message; has a label "Text" and an image "BG"
    Ref<QelWrapContent> wrapContent;
    Ref<Rectangle> _ViewContent;
    Ref<TextInput> _InputText;

private:
    void Fill(SceneObject& row) const;

    Vec2 _ChatTextSize{330, 26};
    float _ViewHight = 0;

    BOOST_DESCRIBE_CLASS(ChatTest, (Component),
                         (_PreChatItem, wrapContent, _ViewContent, _InputText, _ChatTextSize, Send), (), ())
};
