/*
 * Tries out text rows in two ways: `FirstStep` fills a wrapped list with 20 copies of the input
 * text, while `Send` clones a template and stacks the clones by hand.
 */
#include "features/social/chat/chat_test.h"

#include "engine/text/label.h"
#include "engine/ui/rectangle.h"
#include "engine/ui/text_input.h"
#include "ui/lists/qel_wrap_content.h"

template class RegisterClass<ChatTest>;

void ChatTest::FirstStep() {
    constexpr int kRows = 20;
    wrapContent->InitializeWrapContent();
    wrapContent->Event_OnCreateWrapContentItem.Add(this, [this](SceneObject& row) { Fill(row); });
    wrapContent->RefreshWrapContent(kRows, true);
}

void ChatTest::Fill(SceneObject& row) const {
    row.SetSiblingIndex(std::max(row.SiblingIndex() - 1, 0));
    row.Child("Text")->Get<Label>()->SetText(_InputText->Text());
}

void ChatTest::Send() {
    constexpr Vec2 kMargin{0.3f, 0.8f};
    constexpr float kGap = 20;
    if (_InputText->Text().empty()) return;
    SceneObject& row = _PreChatItem->Clone(&_ViewContent->Object());
    Fill(row);
    const Label& text = *row.Child("Text")->Get<Label>();
    // Starts from the default box of 330 by 26, which narrows for a short text and grows for a
    // high one.
    Vec2 size = _ChatTextSize;
    if (text.PreferredWidth() < size.x) size.x = text.PreferredWidth() + kMargin.x;
    if (text.PreferredHeight() > size.y) size.y = text.PreferredHeight() + kMargin.y;
    row.Child("BG")->GetRectangle()->SetSize(size);
    row.GetRectangle()->SetAnchoredY(_ViewHight);
    // Positions run downwards from 0. A text 100 wide and 20 high gets a box of 100.3 by 26, and
    // the next row starts at -46.
    _ViewHight -= size.y + kGap;
    _ViewContent->SetHeight(std::abs(_ViewHight));
}
