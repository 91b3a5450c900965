#include "account/zorv_game_call_native.h"

bool ZorvGameCallNative::ShowNativeQuitDialog() {
    return false;
}
