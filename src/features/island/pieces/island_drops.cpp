// The part of `IslandPiece` for dragged objects.

#include <algorithm>

#include "account/analytics/tdga_model.h"
#include "features/island/ms_model.h"
#include "features/island/pieces/island_piece.h"
#include "map/board/map_grid.h"
#include "map/merge/trophy_ball_mgr.h"
#include "protocol/messages.h"
#include "storage/player_profile.h"
#include "ui/animations/anim_mgr.h"
#include "ui/notices/toast.h"

static constexpr int kMiracleNotReady = 33300015;

// The checks run first, and the feeding itself follows in `FeedMoveCallbackHandler` when the
// flight ends. True therefore means that the object is on its way, not that the miracle has
// received it.
bool IslandPiece::MSDragEnd(MapGrid& grid) {
    MapObject& self = Owner();
    MapObject* miracle = grid.Entity();
    if (!miracle || !miracle->IsUnLocked() || !IslandPiece::Of(*miracle).IsMiracle()) return false;
    // An object that is itself not in its normal state is refused without a message, while an
    // unfinished miracle explains itself with a toast.
    if (self.MapObjectStatus() != GameProto::MAP_OBJECT_STATUS_NORMAl) return false;
    if (miracle->MapObjectStatus() != GameProto::MAP_OBJECT_STATUS_NORMAl) {
        ShowToast(kMiracleNotReady);
        return false;
    }
    // The flag in the profile limits this event to the player's first feeding.
    if (MSModel::GetTagertMiracleForDrag(self.Id()) && !PlayerProfile::LoadMS_Way_FirstToMiracleFeed()) {
        TDGAModel::UserRightEvent(SelfEvent::MS_Way_FirstToMiracleFeed, "首次进行奇迹投喂的方式", "拖动投喂");
        PlayerProfile::SaveMS_Way_FirstToMiracleFeed(true);
    }
    if (!MSModel::IsCanFeed(self, *miracle).first) {
        MSModel::SayIfFullGrown(self, *miracle);
        return false;
    }
    AnimMgr::PlayTipFlyAnimation_Game(self, miracle, self.Object().Position(), miracle->Object().Position(),
                                      &FeedMoveCallbackHandler);
    return true;
}

// An offer ball is reported as an object, a loot ball by its position in the list of balls: the
// third one sends index 2. A ball that is not in the list sends nothing.
void IslandPiece::MSDragFloatingEnd(Vec3 worldPosition) {
    if (IsMSSpecialBall()) return MSModel::MS_Move_Special_Offer(Owner());
    if (!IsMSBall()) return;
    const auto& balls = TrophyBallMgr::allTrophyBallList();
    const auto found = std::ranges::find(balls, &Owner());
    if (found != balls.end()) MSModel::MS_Move_Floating_Server(static_cast<int>(found - balls.begin()), worldPosition);
}
