/*
 * Writes text into the label `content`, which must be set before `Refresh`.
 */
#include "map/merge/merge_tip.h"

#include "engine/scene/register.h"
#include "engine/text/label.h"

static const RegisterClass<MergeTip> registration;

void MergeTip::Refresh(std::string_view text) {
    content->SetText(text);
}
