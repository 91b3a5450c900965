/*
 * Writes table texts on labels, and does so again for all scene roots when the texts are replaced.
 */
#include "ui/widgets/text_id.h"

#include "core/text/l10n_mgr.h"
#include "engine/base/listener.h"
#include "engine/scene/register.h"
#include "engine/scene/scene.h"
#include "engine/text/label.h"

template class RegisterClass<TextId>;

void TextId::RefreshAll() {
    for (const SceneObject* root : Scene::Roots()) {
        for (TextId* text : root->GetAllBelow<TextId>()) text->Refresh();
    }
}

static const Listener newTexts{L10NMgr::Event_TextsReplaced, &TextId::RefreshAll};

void TextId::Refresh() {
    Label* label = Object().Get<Label>();
    if (!label) return;
    const std::string& text = L10NMgr::GetText(id);
    // After a change of language the label still shows the old text, which equals `written`, so it
    // is replaced. A text that matches neither came from elsewhere and stays.
    const bool isFromCode = label->Text() != written && label->Text() != text;
    if (isFromCode) return;
    written = text;
    label->SetText(text);
}
