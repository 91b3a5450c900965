/*
 * Lets the player play exactly if `certified` is true; the second argument changes nothing.
 */
#include "account/anti_addiction_mgr.h"

#include "engine/scene/register.h"

static const RegisterClass<AntiAddictionMgr> registration;

bool AntiAddictionMgr::Initialize(bool certified, bool) {
    return certified;
}
