/*
 * Writes the given text unchanged into the tip's label.
 */
#include "ui/notices/merge_tip.h"

#include "engine/scene/register.h"
#include "engine/text/label.h"

template class RegisterClass<MergeTip>;

void MergeTip::Refresh(std::string_view text) {
    content->SetText(text);
}
