/*
 * Gives the calls empty bodies, so that callers can report events without first checking for the
 * library; IsEditor is the only one that returns a value.
 */
#include "account/platform/byte_dance_mgr.h"

void ByteDanceMgr::InitSdk(std::string_view) {}

void ByteDanceMgr::RegisterEvent(std::string_view) {}

void ByteDanceMgr::StayTimeEvent(std::string_view) {}

void ByteDanceMgr::PurchaseEvent(std::string_view) {}

void ByteDanceMgr::AddictionEvent(std::string_view) {}

void ByteDanceMgr::RegisterWithOptionalDataEvent(std::string_view, std::string_view) {}

void ByteDanceMgr::EnableDelayUpload() {}

void ByteDanceMgr::StartSendingEvents() {}

void ByteDanceMgr::EnableIdfa(bool) {}

// Has no result, so a caller cannot get an id from it.
void ByteDanceMgr::GetClickId() {}

bool ByteDanceMgr::IsEditor() {
    return false;
}
