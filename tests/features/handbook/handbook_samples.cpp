/*
 * Describes windows of the handbook as samples, each with a name and a function that opens it.
 * Three of them first load a made-up login, so that they have entries and a claimed reward to
 * show.
 */
#include "config/rows/map_rows.h"
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "features/handbook/hand_book_reward_model.h"
#include "features/handbook/handbook_model.h"
#include "protocol/messages.h"
#include "windows/window_sample.h"

namespace {
/// Fills the handbook as it might look after an hour of play.
void FillHandbook() {
    GameProto::Login_data login;
    auto& signs = *login.mutable_game_data()->mutable_sign_data();
    for (const unsigned id : {10101, 10102, 10103, 10104, 10201, 20101, 20102, 50101, 50102, 50103, 50202}) {
        GameProto::Sign_data& sign = *signs.Add();
        sign.set_id(id);
        // 10104 and 50103 stay unviewed, so the windows also have new entries.
        sign.set_is_view(id != 10104 && id != 50103);
    }
    HandbookModel::LoadGameDataFromServer(signs, login);
    GameProto::Extend_data received;
    received.add_sign_received_list(1);
    HandBookRewardModel::LoadGameDataFromServer(received);
}

void OpenFilled(std::string_view window) {
    FillHandbook();
    UIMgr::ShowUI(window);
}

const WindowSample shelves{"BaseCampHandBookUI", [] { OpenFilled("BaseCampHandBookUI"); }};
const WindowSample cards{"HandbookUI", [] { OpenFilled("HandbookUI"); }};
const WindowSample rewards{"HandbookRewardUI", [] { OpenFilled("HandbookRewardUI"); }};
// This window shows one object by its id, so the handbook is not filled first.
const WindowSample sheet{"MapObjectMsgUI", [] { UIMgr::ShowUI("MapObjectMsgUI", 50303); }};
}  // namespace
