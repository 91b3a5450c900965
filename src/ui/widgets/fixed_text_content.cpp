/*
 * Writes the text of `textId` once, in the first step, to the label on the same object.
 */
#include "ui/widgets/fixed_text_content.h"

#include "core/text/l10n_mgr.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"

template class RegisterClass<FixedTextContent>;

void FixedTextContent::FirstStep() {
    Object().Get<Label>()->SetText(L10NMgr::GetText(textId));
}
